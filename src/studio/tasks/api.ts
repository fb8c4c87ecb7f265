import { serverNow, serverTime } from "@/core/async/serverClock";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { refusal, requireRows, unwrap } from "@/core/backend/outcome";
import { postChatMessage } from "@/core/chat/messages";
import { ACTIVE_TASK_STATUSES, type ChatTask, type TaskType } from "./chatTask";

/** The phases of a draft that nothing has been made of. */
const IS_AT_WORK = "draft_data->>status_phase.not.in.(discovering,planning)";
/** For so long, whoever reloads the page or takes another device is still in the middle of a draft. */
export const DRAFT_MS = 60 * 60 * 1000;
const HISTORY_MS = 7 * 24 * 60 * 60 * 1000;

export interface TaskScope {
  chatId: string;
  userId: string;
}

export type TaskPatch = Partial<
  Pick<
    ChatTask,
    | "status"
    | "current_step"
    | "draft_data"
    | "result_url"
    | "result_metadata"
    | "completed_at"
    | "updated_at"
  >
>;

function newestActive({ chatId, userId }: TaskScope) {
  return supabase
    .from("chat_tasks")
    .select()
    .eq("chat_id", chatId)
    .eq("user_id", userId)
    .in("status", ACTIVE_TASK_STATUSES)
    .order("created_at", { ascending: false })
    .limit(1);
}

export function findLaunchedTask(scope: TaskScope, type: TaskType) {
  return newestActive(scope).eq("task_type", type).maybeSingle();
}

/** The task that its user is in: its work runs, waits for a decision or has ended unseen, or they have just drafted it. */
export function findCurrentTask(scope: TaskScope) {
  const lately = serverTime(serverNow() - DRAFT_MS);
  return newestActive(scope)
    .gt("expires_at", serverTime())
    .is("draft_data->>set_aside", null)
    .or(`${IS_AT_WORK},updated_at.gt.${lately}`)
    .maybeSingle();
}

export function findResumableTask(scope: TaskScope) {
  return newestActive(scope).gt("expires_at", serverTime()).maybeSingle();
}

export function readTask(id: string) {
  return supabase.from("chat_tasks").select().eq("id", id).maybeSingle();
}

export function insertTask(
  { chatId, userId }: TaskScope,
  task: Pick<ChatTask, "task_type" | "total_steps" | "draft_data">,
) {
  return supabase
    .from("chat_tasks")
    .insert({ ...task, chat_id: chatId, user_id: userId })
    .select()
    .single();
}

export function updateTask(id: string, patch: TaskPatch) {
  return requireRows(supabase.from("chat_tasks").update(patch).eq("id", id).select());
}

/**
 * Writes what the patch makes of the task as it is stored: the server and other devices write it too. Gives null when
 * the patch writes nothing.
 */
export async function reviseTask(
  task: ChatTask,
  patch: (task: ChatTask) => TaskPatch | null,
): Promise<ChatTask | null> {
  const columns = patch(task);
  if (!columns) return null;
  const write = supabase
    .from("chat_tasks")
    .update(columns)
    .eq("id", task.id)
    .eq("updated_at", task.updated_at);
  const written = await unwrap(write.select().maybeSingle());
  if (written) return written;

  const stored = await unwrap(readTask(task.id));
  if (!stored || stored.updated_at === task.updated_at) throw refusal("NO_ROWS", "Nothing was changed");
  return reviseTask(stored, patch);
}

/** Has the server look after a task's work now, and not only when its job comes round. */
export async function hurryTask(task_id: string): Promise<void> {
  const { error } = await callApi("video-task-advance", { task_id });
  if (error) console.warn("[studio/tasks] hurrying the work failed:", error);
}

export function listRecentTasks(userId: string) {
  const since = serverTime(serverNow() - HISTORY_MS);
  return unwrap(
    supabase
      .from("chat_tasks")
      .select()
      .eq("user_id", userId)
      .or(
        `status.in.(drafting,generating,review),and(status.in.(completed,cancelled),completed_at.gt.${since})`,
      )
      .order("updated_at", { ascending: false })
      .limit(50),
  );
}

export const completed = ({ total_steps }: ChatTask): TaskPatch => ({
  status: "completed",
  current_step: total_steps,
  completed_at: serverTime(),
});

/** A task that was cancelled meanwhile stays so. */
export async function completeTask(task: ChatTask) {
  const { error } = await supabase
    .from("chat_tasks")
    .update(completed(task))
    .eq("id", task.id)
    .in("status", ACTIVE_TASK_STATUSES);
  if (error) console.warn("[studio/tasks] completing the task failed:", error);
}

/** A line of the assistant's in the task's chat. One with an `id` is stored once, however many screens say it. */
export const sayInChat = (task: ChatTask, content: string, id?: string) =>
  postChatMessage({
    id,
    conversation_id: task.chat_id,
    sender_id: task.user_id,
    content_type: "ai",
    content,
  });
