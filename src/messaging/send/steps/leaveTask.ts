import { callsOff } from "../../../../supabase/functions/_shared/catalogues/callingOff";
import { activeTask, type Send } from "../sendContext";

/** During a task, a text that asks to leave it is put to the user to confirm. */
export function leaveTask(send: Send): boolean {
  const leaves = activeTask(send) !== null && callsOff(send.text);
  if (leaves) send.onLeaveTask();
  return leaves;
}
