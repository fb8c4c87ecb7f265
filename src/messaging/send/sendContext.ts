import { BURN_TTL_SECONDS } from "@/core/chat/conventions";
import type { ChatConversation } from "@/core/chat/conversations";
import { type ChatMessage, type NewChatMessage, postChatMessage } from "@/core/chat/messages";
import type { Text } from "@/core/language/text";
import { ACTIVE_TASK_STATUSES, type ChatTask, type TaskType } from "@/studio/tasks/chatTask";
import type { TaskOperations } from "@/studio/tasks/taskMode";
import { hasTurnedToCrisis } from "./api";

/** One message on its way into its chat. */
export interface Posting {
  text: string;
  /** The id of the message's row. */
  id: string;
  /** For the check and the storing of a text, not for what answers it. */
  deadline: AbortSignal;
  conv: Pick<ChatConversation, "id" | "type" | "kind">;
  /** The person or group that the user writes to. */
  chatName: string;
  /** Whether the chat is on the screen. Its user may have left since. */
  isShown: () => boolean;
  openChat: () => void;
  me: string;
  burnMode: boolean;
  language: keyof Text;
  /** Hands over a stored row, so the sender's screen does not depend on the channel for it. */
  onStored: (message: ChatMessage) => void;
}

/** A text to My AI, with all that a step may need. */
export interface Send extends Posting {
  tasks: TaskOperations;
  /** Up to when the user has cleared the chat, if ever. What was going on there before is over. */
  clearBefore: () => string | null;
  setThinking: (thinking: boolean) => void;
  /** Draws what a stored row has become. */
  onGrown: (message: ChatMessage) => void;
  onLeaveTask: () => void;
}

/** A step of the My AI chat. True means that it has handled the text, and the send ends. */
export type SendStep = (send: Send) => boolean | Promise<boolean>;

export type MessageBody = Omit<NewChatMessage, "conversation_id" | "sender_id">;

/** What every message of the user's own has, whatever it holds. Nothing burns in the chat with My AI. */
export function ownRow({ id, burnMode, conv }: Posting) {
  const burn = burnMode && conv.kind !== "my_ai";
  return { id, burn, burn_ttl_seconds: burn ? BURN_TTL_SECONDS : null };
}

export async function post({ conv, me, onStored }: Posting, body: MessageBody, deadline?: AbortSignal) {
  const result = await postChatMessage({ ...body, conversation_id: conv.id, sender_id: me }, deadline);
  if (result.data) onStored(result.data);
  else console.warn("[messaging/send] a message was not stored:", result.error.message);
  return result;
}

/** Writes a line of the assistant's; of a pair, the side that the user reads. */
export function reply(send: Send, text: Text | string, metadata?: MessageBody["metadata"]) {
  const content = typeof text === "string" ? text : text[send.language];
  return post(send, { content_type: "ai", content, metadata });
}

export function activeTask({ tasks }: Send): ChatTask | null {
  const task = tasks.getCurrentTask();
  return task && ACTIVE_TASK_STATUSES.includes(task.status) ? task : null;
}

/** The task of this type that the texts are about. */
export async function draftingTask(send: Send, type: TaskType): Promise<ChatTask | null> {
  const task = activeTask(send);
  if (task?.task_type !== type || task.status !== "drafting") return null;
  return (await hasTurnedToCrisis(send, task.updated_at)) ? null : task;
}
