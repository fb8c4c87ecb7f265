import { useText } from "@/core/language/useText";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { taskTypeLabel } from "./taskTypeLabel";
import { texts } from "./texts";

interface TaskSwitchDialogProps {
  open: boolean;
  fromType: string | null;
  toType: string | null;
  /** Asks about cancelling the task instead: its draft is not kept, so the dialog must not promise that. */
  leaving?: boolean;
  onCancel: () => void;
  onConfirm: () => void;
}

export function TaskSwitchDialog({
  open,
  fromType,
  toType,
  leaving,
  onCancel,
  onConfirm,
}: TaskSwitchDialogProps) {
  const t = useText();
  if (!fromType || !toType) return null;

  const wording = leaving
    ? {
        title: t(texts.exitQuestion),
        confirmLabel: t(texts.exit),
        cancelLabel: t(texts.stay),
        danger: true,
      }
    : {
        title: t(texts.switchTitle(t(taskTypeLabel(toType)))),
        description: t(texts.switchText(t(taskTypeLabel(fromType)))),
        confirmLabel: t(texts.switch),
        cancelLabel: t(texts.cancel),
      };
  return <ConfirmDialog {...wording} open={open} onOpenChange={() => onCancel()} onConfirm={onConfirm} />;
}
