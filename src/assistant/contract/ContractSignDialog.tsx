import { useMutation } from "@tanstack/react-query";
import { useState } from "react";
import { toast } from "sonner";
import { useAuthReady } from "@/core/auth/session";
import { useAskToSignIn } from "@/core/auth/useAskToSignIn";
import { explainFailure } from "@/core/backend/explainFailure";
import { useLanguage } from "@/core/language/LanguageProvider";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ReadingBox } from "@/ui/content/ReadingBox";
import { Checkbox } from "@/ui/forms/Checkbox";
import { Dialog } from "@/ui/overlays/Dialog";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { useMyAIContract } from "@/wallet/trust/useMyAIContract";
import {
  MYAI_CONTRACT_TEXT,
  MYAI_CONTRACT_VERSION,
} from "../../../supabase/functions/_shared/catalogues/executionContract";
import { type SignedContract, signContract } from "./api";
import { SignatureDialog } from "./SignatureDialog";
import { CONTRACT_ACKNOWLEDGEMENTS, refusals, textRule, texts } from "./texts";

interface ContractSignDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  onSigned?: (contract: SignedContract) => void;
}

/** The execution contract to read and sign, or the signature once there is one. */
export function ContractSignDialog(props: ContractSignDialogProps) {
  const { lang } = useLanguage();
  const contract = useMyAIContract();
  // Ticks hold for one opening, and only for the clauses in the language in which they were read.
  const opening = useOpeningCount(props.open);
  return <OpenedContract key={`${opening}:${lang}`} contract={contract} {...props} />;
}

interface OpenedContractProps extends ContractSignDialogProps {
  contract: ReturnType<typeof useMyAIContract>;
}

function OpenedContract({ open, onOpenChange, onSigned, contract }: OpenedContractProps) {
  const t = useText(textRule);
  const askToSignIn = useAskToSignIn();
  const { user } = useAuthReady();
  const [read, setRead] = useState(false);
  const [ticks, setTicks] = useState(() => CONTRACT_ACKNOWLEDGEMENTS.map(() => false));

  const signing = useMutation({
    mutationFn: signContract,
    onSuccess(reply) {
      toast.success(t(reply.idempotent ? texts.signedBefore : texts.signedNow));
      onSigned?.(reply.contract);
      onOpenChange(false);
    },
    onError: (error) => toast.error(t(texts.failed(explainFailure(error, refusals)))),
  });

  function sign() {
    if (user) signing.mutate();
    else askToSignIn();
  }

  // The new row can arrive before the reply does, and must not swap the dialog under the user.
  const signedHere = signing.isPending || signing.isSuccess;
  if (contract.signed && !contract.error && !signedHere) {
    return (
      <SignatureDialog
        open={open}
        onOpenChange={onOpenChange}
        version={contract.requiredVersion ?? MYAI_CONTRACT_VERSION}
        signedAt={contract.signedAt}
      />
    );
  }

  return (
    <Dialog
      size="lg"
      open={open}
      onOpenChange={onOpenChange}
      title={t(texts.title(MYAI_CONTRACT_VERSION))}
      description={t(texts.instruction)}
      footer={
        <>
          <Button variant="secondary" disabled={signing.isPending} onClick={() => onOpenChange(false)}>
            {t(texts.cancel)}
          </Button>
          <Button loading={signing.isPending} disabled={!read || ticks.includes(false)} onClick={sign}>
            {t(texts.sign)}
          </Button>
        </>
      }
    >
      <ReadingBox
        label={t(texts.contractText)}
        hint={t(texts.scrollHint)}
        slackPx={32}
        read={read}
        onRead={() => setRead(true)}
      >
        <pre lang="zh" className="wrap-anywhere whitespace-pre-wrap font-sans text-sm leading-relaxed">
          {MYAI_CONTRACT_TEXT}
        </pre>
      </ReadingBox>
      <div title={read ? undefined : t(texts.readFirst)}>
        {CONTRACT_ACKNOWLEDGEMENTS.map((clause, index) => (
          <Checkbox
            key={clause.en}
            className="text-sm"
            label={t(clause)}
            disabled={!read}
            checked={ticks[index]}
            onCheckedChange={(ticked) => setTicks(ticks.with(index, ticked))}
          />
        ))}
      </div>
    </Dialog>
  );
}
