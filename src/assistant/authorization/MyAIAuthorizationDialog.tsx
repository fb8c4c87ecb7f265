import { useQuery } from "@tanstack/react-query";
import { ShieldCheck } from "lucide-react";
import { useState } from "react";
import { toast } from "sonner";
import { useAdminConfigValues } from "@/core/config/useAdminConfig";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Alert } from "@/ui/content/Alert";
import { Dialog } from "@/ui/overlays/Dialog";
import { useOpeningCount } from "@/ui/overlays/useOpeningCount";
import { type ActiveAIAuthorization, useAIAuthorization } from "@/wallet/trust/useAIAuthorization";
import { reloadMyAIContract, useMyAIContract } from "@/wallet/trust/useMyAIContract";
import { ContractSignDialog } from "../contract/ContractSignDialog";
import type { StoredGrant } from "./api";
import { executableAppsQuery } from "./api";
import { AUTHORIZATION_CAP_LIMITS, formOf, type GrantForm, objectionTo, withinLimits } from "./grantForm";
import { CapsSection, CircuitBreakerSection, RiskSection } from "./LimitSections";
import { AppScopeSection, AssetScopeSection } from "./ScopeSections";
import { textRule, AUTHORIZATION_DIALOG_TEXTS as texts } from "./texts";
import { useGrantSubmission } from "./useGrantSubmission";

/** Lets the contract dialog close before the grant is sent again. */
const RESEND_DELAY_MS = 200;

interface MyAIAuthorizationDialogProps {
  open: boolean;
  onOpenChange: (open: boolean) => void;
  onSuccess?: (authorization: StoredGrant) => void;
}

/** Where the user sets what My AI may spend, and on what. A new grant replaces the active one. */
export function MyAIAuthorizationDialog(props: MyAIAuthorizationDialogProps) {
  const { auth } = useAIAuthorization();
  const { signed } = useMyAIContract();
  const opening = useOpeningCount(props.open);
  return opening > 0 && <OpenedDialog key={opening} active={auth} contractSigned={signed} {...props} />;
}

interface OpenedDialogProps extends MyAIAuthorizationDialogProps {
  active: ActiveAIAuthorization | null;
  contractSigned: boolean;
}

function OpenedDialog({ open, onOpenChange, onSuccess, active, contractSigned }: OpenedDialogProps) {
  const t = useText(textRule);
  const { data: apps = [] } = useQuery(executableAppsQuery);
  const limits = useAdminConfigValues(AUTHORIZATION_CAP_LIMITS).values;
  const [contractOpen, setContractOpen] = useState(false);

  // Edits belong to the grant that they began from: when another becomes active, the form shows that one.
  const [edited, setEdited] = useState<{ grantId: string | undefined; form: GrantForm } | null>(null);
  const form = withinLimits(edited && edited.grantId === active?.id ? edited.form : formOf(active), limits);
  const onChange = (change: Partial<GrantForm>) =>
    setEdited({ grantId: active?.id, form: { ...form, ...change } });

  const { send, submitting } = useGrantSubmission({
    replaces: active?.id ?? null,
    onStored(grant) {
      onSuccess?.(grant);
      onOpenChange(false);
    },
    onContractRequired() {
      reloadMyAIContract();
      setContractOpen(true);
    },
  });

  function submit() {
    const objection = objectionTo(form, apps);
    if (objection) return void toast.error(t(texts[objection]));
    if (contractSigned) return send(form);
    toast.error(t(texts.needSignFirst));
    setContractOpen(true);
  }

  return (
    <>
      <Dialog
        size="lg"
        open={open}
        onOpenChange={onOpenChange}
        dismissible={!submitting}
        title={
          <>
            <ShieldCheck aria-hidden className="text-accent" />
            {t(texts.title)}
          </>
        }
        description={t(texts.desc)}
        footer={
          <>
            <Button variant="secondary" disabled={submitting} onClick={() => onOpenChange(false)}>
              {t(texts.cancel)}
            </Button>
            <Button loading={submitting} onClick={submit}>
              {t(submitting ? texts.submitting : active ? texts.submitReplace : texts.submit)}
            </Button>
          </>
        }
      >
        <div className="flex flex-col gap-6">
          {active && <Alert variant="warning">{t(texts.activeBanner)}</Alert>}
          <CapsSection form={form} onChange={onChange} limits={limits} />
          <AssetScopeSection />
          <AppScopeSection form={form} onChange={onChange} />
          <RiskSection form={form} onChange={onChange} />
          <CircuitBreakerSection form={form} onChange={onChange} />
        </div>
      </Dialog>
      <ContractSignDialog
        open={contractOpen}
        onOpenChange={setContractOpen}
        onSigned={() => setTimeout(() => send(form), RESEND_DELAY_MS)}
      />
    </>
  );
}
