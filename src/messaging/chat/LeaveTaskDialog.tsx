/*
 * Confirms the end of the running task. It shows only while there is one, so an `open` left true
 * afterwards asks nothing.
 */
import { useText } from "@/core/language/useText";
import { useTaskMode } from "@/studio/tasks/TaskModeProvider";
import { texts } from "@/studio/tasks/texts";
import { ConfirmDialog } from "@/ui/overlays/ConfirmDialog";

/** Asks before a typed text ends the current creation task. */
export function LeaveTaskDialog({ open, onClose }: { open: boolean; onClose: () => void }) {
  const t = useText();
  const { currentTask, exitTask } = useTaskMode();
  return (
    <ConfirmDialog
      open={open && currentTask !== null}
      title={t(texts.exitQuestion)}
      confirmLabel={t(texts.exit)}
      cancelLabel={t(texts.stay)}
      danger
      onOpenChange={onClose}
      onConfirm={() => {
        // Closes first, since exitTask is not awaited and its result is not used here.
        onClose();
        void exitTask();
      }}
    />
  );
}
