import { useMutation } from "@tanstack/react-query";
import { toast } from "sonner";
import { explainFailure, withReason } from "@/core/backend/explainFailure";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { textRule, killMyAITexts as texts } from "@/wallet/trust/killMyAITexts";
import { killMyAI } from "./api";

export function KillMyAIDialog({ open, onClose }: { open: boolean; onClose: () => void }) {
  const t = useText(textRule);
  const kill = useMutation({
    mutationFn: killMyAI,
    onSuccess({ drained }) {
      toast.success(t(drained > 0 ? texts.okWithDrain(drained) : texts.okNoDrain));
      onClose();
    },
    onError: (error) =>
      toast.error(withReason(t(texts.failPrefix), explainFailure(error, { UNAUTHORIZED: texts.needAuth }))),
  });

  return (
    <ConfirmDialog
      danger
      open={open}
      onOpenChange={onClose}
      title={t(texts.title)}
      cancelLabel={t(texts.cancel)}
      confirmLabel={t(kill.isPending ? texts.submitting : texts.confirm)}
      loading={kill.isPending}
      onConfirm={kill.mutate}
    >
      <Card variant="inset" padding="sm" className="space-y-2 bg-danger-soft text-sm">
        <p className="font-semibold text-danger">{t(texts.warningHeader)}</p>
        <ul className="list-disc space-y-1 pl-5">
          {texts.effects.map((effect) => (
            <li key={effect.en}>{t(effect)}</li>
          ))}
        </ul>
        <p className="font-semibold text-danger">{t(texts.irreversibleHeader)}</p>
      </Card>
      <Card variant="inset" padding="sm" className="space-y-1 text-muted text-sm">
        <p className="font-semibold text-fg">{t(texts.reenableHeader)}</p>
        {texts.reenableSteps.map((step) => (
          <p key={step.en}>{t(step)}</p>
        ))}
      </Card>
    </ConfirmDialog>
  );
}
