import { sessionStore } from "@/platform/deviceStore";
import { findLaunchedTask, type TaskScope } from "./api";
import { type ChatTask, isTaskType } from "./chatTask";

/** A screen that creates a task and then opens its chat leaves the task's type in the session store here. */
export const pendingLaunchKey = (chatId: string) => `pending_task_launch:${chatId}`;

/** The task that was launched for this chat on another screen. The note stays if the chat closed meanwhile. */
export async function pickUpPendingLaunch(scope: TaskScope, isOpen: () => boolean): Promise<ChatTask | null> {
  const key = pendingLaunchKey(scope.chatId);
  const type = sessionStore.get(key);
  if (!isTaskType(type)) return null;

  const { data, error } = await findLaunchedTask(scope, type);
  if (!isOpen()) return null;
  if (error) console.warn("[studio/tasks] the launched task was not read:", error);
  sessionStore.remove(key);
  return data;
}
