import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { ButtonLink } from "@/ui/actions/ButtonLink";
import { Dialog } from "@/ui/overlays/Dialog";
import { killMyAITexts } from "@/wallet/trust/killMyAITexts";
import { textRule, texts } from "./texts";

export function ReEnableGuide({ open, onClose }: { open: boolean; onClose: () => void }) {
  const t = useText(textRule);
  return (
    <Dialog
      size="sm"
      open={open}
      onOpenChange={onClose}
      title={t(texts.guideTitle)}
      description={t(texts.guideLead)}
      footer={
        <>
          <Button variant="secondary" onClick={onClose}>
            {t(texts.later)}
          </Button>
          <ButtonLink to="/home/wallet/myai">{t(texts.toAIWallet)}</ButtonLink>
        </>
      }
    >
      <ol className="list-decimal space-y-2 pl-5 marker:font-semibold marker:text-accent">
        {texts.guideSteps.map((step) => (
          <li key={step.en}>{t(step)}</li>
        ))}
      </ol>
      <p className="text-muted text-sm">
        {t(texts.guideNote)} {t(killMyAITexts.delegateStaysOff)}
      </p>
    </Dialog>
  );
}
