import { useText } from "@/core/language/useText";
import { confirm } from "@/ui/overlays/confirm";
import { phaseOf } from "./phases";
import { useTaskMode } from "./TaskModeProvider";
import { texts } from "./texts";

/** Closes the current task. That stops work which is under way, so it asks first then. */
export function useCloseTask() {
  const t = useText();
  const { getCurrentTask, exitTask } = useTaskMode();
  return async () => {
    const task = getCurrentTask();
    const question = {
      title: t(texts.stopQuestion),
      description: t(texts.stopHint),
      confirmLabel: t(texts.stop),
      cancelLabel: t(texts.goOn),
    };
    if (!task || phaseOf(task) !== "generating" || (await confirm({ ...question, danger: true })))
      await exitTask();
  };
}
