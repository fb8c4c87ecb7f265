import { IntentText } from "@/core/intents/IntentCard";
import { firstText, type IntentResult } from "@/core/intents/intentResult";
import { useText } from "@/core/language/useText";
import { useTaskMode } from "../tasks/TaskModeProvider";
import { texts } from "./texts";

// What the three bubbles that offer a task have in common.

export const fieldOf = (result: IntentResult, name: string) =>
  firstText(result.result, name) ?? firstText(result, name);

/** Only a task that is being drafted stands in the way of another. */
export function useDraftingTask() {
  const tasks = useTaskMode();
  const draftingType = tasks.currentTask?.status === "drafting" ? tasks.currentTask.task_type : null;
  return { tasks, draftingType };
}

export function UnsupportedTask() {
  const t = useText();
  return <IntentText>{t(texts.unsupported)}</IntentText>;
}
