import { useText } from "@/core/language/useText";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";
import { taskTypeLabel } from "./taskTypeLabel";
import { texts } from "./texts";

interface TaskSwitchDialogProps {
  open: boolean;
  fromType: string | null;
  toType: string | null;
  onCancel: () => void;
  onConfirm: () => void;
}

export function TaskSwitchDialog({ open, fromType, toType, onCancel, onConfirm }: TaskSwitchDialogProps) {
  const t = useText();
  if (!fromType || !toType) return null;
  return (
    <ConfirmDialog
      open={open}
      title={t(texts.switchTitle(t(taskTypeLabel(toType))))}
      description={t(texts.switchText(t(taskTypeLabel(fromType))))}
      confirmLabel={t(texts.switch)}
      cancelLabel={t(texts.cancel)}
      onOpenChange={() => onCancel()}
      onConfirm={onConfirm}
    />
  );
}
