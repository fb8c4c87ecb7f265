import { useText } from "@/core/language/useText";
import { confirm } from "@/ui/overlays/confirm";
import { isBeingMade, isWorkDone } from "./phases";
import { useTaskMode } from "./TaskModeProvider";
import { texts } from "./texts";

/** Closes the current task. That stops what is being made, so it asks first then, and otherwise only if told to. */
export function useCloseTask({ alwaysAsks = false } = {}) {
  const t = useText();
  const { getCurrentTask, exitTask } = useTaskMode();
  return async () => {
    const task = getCurrentTask();
    const stopsWork = task !== null && isBeingMade(task);
    const isDone = task !== null && isWorkDone(task);
    const question = {
      title: t(isDone ? texts.closeQuestion : texts.exitQuestion),
      description: (stopsWork && t(texts.stopHint)) || (isDone && t(texts.closeHint)),
      confirmLabel: t(isDone ? texts.close : texts.exit),
      cancelLabel: t(texts.stay),
      danger: !isDone,
    };
    if ((!stopsWork && !alwaysAsks) || (await confirm(question))) await exitTask();
  };
}
