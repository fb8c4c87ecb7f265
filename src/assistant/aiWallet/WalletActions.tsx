import { PenLine, Plus, SlidersHorizontal } from "lucide-react";
import { useState } from "react";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { Section } from "@/ui/frame/Section";
import { AIWalletTopUpDialog } from "@/wallet/topup/AIWalletTopUpDialog";
import { killMyAITexts } from "@/wallet/trust/killMyAITexts";
import { MyAIAuthorizationDialog } from "../authorization/MyAIAuthorizationDialog";
import { ContractSignDialog } from "../contract/ContractSignDialog";
import type { MyAIReadiness } from "../readiness/useMyAIReadiness";
import { textRule, texts } from "./texts";

type Step = MyAIReadiness["nextStep"];

/** The three steps that make My AI ready, each with its dialog. The one that is due stands out, and then topping up. */
export function WalletActions({ readiness: { checks, wallet, nextStep } }: { readiness: MyAIReadiness }) {
  const t = useText(textRule);
  const [openStep, setOpenStep] = useState<Step | null>(null);
  const due = nextStep === "ready" ? "topup_wallet" : nextStep;
  const locked = !checks.contractSigned || wallet.isKilled;

  const buttonFor = (step: Step) =>
    ({
      size: "lg",
      variant: step === due ? "primary" : "secondary",
      onClick: () => setOpenStep(step),
    }) as const;
  const dialogFor = (step: Step) => ({
    open: openStep === step,
    onOpenChange: () => setOpenStep((current) => (current === step ? null : current)),
  });

  return (
    <Section
      title={t(texts.actions)}
      description={wallet.isKilled && `${t(texts.wayBack)} ${t(killMyAITexts.delegateStaysOff)}`}
    >
      <div className="grid grow content-between gap-2.5">
        <Button icon={PenLine} {...buttonFor("sign_contract")}>
          {t(texts.signContract)}
        </Button>
        <Button icon={SlidersHorizontal} disabled={locked} {...buttonFor("create_authorization")}>
          {t(checks.authorizationActive ? texts.modifyAuthorization : texts.setAuthorization)}
        </Button>
        <Button icon={Plus} disabled={locked} {...buttonFor("topup_wallet")}>
          {t(texts.topUp)}
        </Button>
      </div>
      <ContractSignDialog {...dialogFor("sign_contract")} />
      <MyAIAuthorizationDialog {...dialogFor("create_authorization")} />
      <AIWalletTopUpDialog {...dialogFor("topup_wallet")} />
    </Section>
  );
}
