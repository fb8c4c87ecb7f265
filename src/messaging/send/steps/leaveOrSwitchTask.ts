import { normalizeFullWidth } from "@/core/language/fullWidth";
import { detectTaskType, TASK_EXIT_PATTERN } from "../patterns";
import { activeTask, type Send } from "../sendContext";

/** During a task, a text that asks to leave it or names another kind is put to the user to confirm. */
export function leaveOrSwitchTask(send: Send): boolean {
  const task = activeTask(send);
  if (!task) return false;

  const text = normalizeFullWidth(send.text.trim());
  const request = TASK_EXIT_PATTERN.test(text) ? "leave" : detectTaskType(text);
  if (!request || request === task.task_type) return false;

  send.onRequestTaskSwitch(request);
  return true;
}
