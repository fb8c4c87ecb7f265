import { currentUserId } from "@/core/auth/session";
import { refusal, unwrap } from "@/core/backend/outcome";
import { postChatMessage } from "@/core/chat/messages";
import type { TaskDraft, TaskType } from "../tasks/chatTask";

export async function requireUserId(): Promise<string> {
  const userId = await currentUserId();
  if (!userId) throw refusal("UNAUTHORIZED", "请先登录");
  return userId;
}

const post = async (conversation_id: string, content_type: "intent" | "ai_text", content: string) =>
  unwrap(postChatMessage({ conversation_id, sender_id: await requireUserId(), content_type, content }));

interface TaskCard {
  task_type: TaskType;
  handler: string | undefined;
  /** The wish in its user's words. */
  user_text: string | undefined;
  /** What was said of the task already. */
  result: { params: TaskDraft };
}

export const postTaskCard = (chatId: string, card: TaskCard) =>
  post(chatId, "intent", JSON.stringify({ result_type: "task_card", ...card }));

export const postGuidance = (chatId: string, text: string) => post(chatId, "ai_text", text);
