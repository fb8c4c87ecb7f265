import { normalizeFullWidth } from "@/core/language/fullWidth";
import { TASK_EXIT_PATTERN } from "../patterns";
import { activeTask, type Send } from "../sendContext";

/** During a task, a text that asks to leave it is put to the user to confirm. */
export function leaveTask(send: Send): boolean {
  const leaves = activeTask(send) !== null && TASK_EXIT_PATTERN.test(normalizeFullWidth(send.text.trim()));
  if (leaves) send.onLeaveTask();
  return leaves;
}
