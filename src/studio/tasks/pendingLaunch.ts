import { unwrap } from "@/core/backend/outcome";
import { sessionStore } from "@/platform/deviceStore";
import { findLaunchedTask, insertTask, type TaskScope } from "./api";
import { type ChatTask, isTaskType } from "./chatTask";

const pendingLaunchKey = (chatId: string) => `pending_task_launch:${chatId}`;

/** For another screen: creates a task, which the chat shows when that screen opens it next. */
export async function launchForChat(scope: TaskScope, task: Parameters<typeof insertTask>[1]) {
  await unwrap(insertTask(scope, task));
  sessionStore.set(pendingLaunchKey(scope.chatId), task.task_type);
}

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
