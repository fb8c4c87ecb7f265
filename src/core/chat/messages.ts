import * as z from "zod/mini";
import { type NewRow, supabase } from "../backend/client";
import { failureCode, UNIQUE_VIOLATION } from "../backend/failureCode";
import { unwrap } from "../backend/outcome";

function quotientOf(ratio: string): number {
  const [width, height] = ratio.split(":");
  const quotient = Number(width) / Number(height);
  return Number.isFinite(quotient) ? quotient : 1;
}

const CONTENT_TYPES = [
  "text",
  "image",
  "video",
  "voice",
  "file",
  "audio",
  "ai",
  "ai_text",
  "intent",
  "flow_state",
  "system",
  "task_state",
  "email_notification",
  "meeting_invitation",
  "line_notification",
  "messenger_notification",
  "whatsapp_notification",
  "telegram_notification",
  "discord_notification",
  "platform_reply",
] as const;

type ChatContentType = (typeof CONTENT_TYPES)[number];

const inlineActionSchema = z.object({
  id: z.string(),
  label_cn: z.string(),
  label_en: z.string(),
  action: z.enum(["launch_task", "switch_task", "dismiss", "open_page"]),
  /** Where "open_page" leads within the app. */
  path: z.optional(z.string()),
  task_type: z.optional(z.nullable(z.string())),
  /** Names a kind of task that does not exist yet, for "switch_task" without a `task_type`. */
  detected_task: z.optional(z.nullable(z.string())),
  /** What the user has said of the task already. */
  draft_data: z.optional(z.record(z.string(), z.json())),
});

/** A button under one of the assistant's texts. */
export type InlineAction = z.infer<typeof inlineActionSchema>;

const offerAnswer = z.enum(["taken", "declined"]);
export type OfferAnswer = z.infer<typeof offerAnswer>;

/** Senders write their own metadata, so a malformed field is dropped and never costs the message. */
const metadataSchema = z.catchall(
  z.object({
    inline_actions: z.catch(z.optional(z.array(inlineActionSchema)), undefined),
    inline_actions_consumed: z.catch(z.optional(z.boolean()), undefined),
    /** How the offer on an intent's card was answered. */
    offer: z.catch(z.optional(offerAnswer), undefined),
    /** A picture's width divided by its height. A generated one gives it as "16:9". */
    aspect_ratio: z.catch(
      z.optional(z.union([z.number(), z.pipe(z.string(), z.transform(quotientOf))])),
      undefined,
    ),
    crisis_triggered: z.catch(z.optional(z.boolean()), undefined),
    /** My AI asks for what it is to write a post of that kind about. */
    writes: z.catch(z.optional(z.string()), undefined),
    /** Whom the sender of a "system" line has let into the group. */
    added_user_id: z.catch(z.optional(z.string()), undefined),
  }),
  z.json(),
);

/** A `chat_messages` row, from a read or the device's cache. */
export const chatMessageSchema = z.object({
  id: z.string(),
  conversation_id: z.string(),
  sender_id: z.string(),
  content_type: z.enum(CONTENT_TYPES),
  content: z.nullable(z.string()),
  media_url: z.nullable(z.string()),
  metadata: z.catch(z.nullable(metadataSchema), null),
  burn: z.boolean(),
  burn_at: z.nullable(z.string()),
  burn_ttl_seconds: z.nullable(z.number()),
  deleted_at: z.nullable(z.string()),
  created_at: z.string(),
});

export type ChatMessage = z.infer<typeof chatMessageSchema>;

/** Leaves out what does not parse, such as a kind that is newer than this client. */
export function parseChatMessages(rows: readonly unknown[]): ChatMessage[] {
  return rows.flatMap((row) => chatMessageSchema.safeParse(row).data ?? []);
}

const READ_TIMEOUT_MS = 10_000;

/** Those of the messages that the user may read. */
export async function readChatMessages(ids: string[]): Promise<ChatMessage[]> {
  const read = supabase.rpc("read_chat_messages", { p_ids: ids });
  return parseChatMessages(await unwrap(read.abortSignal(AbortSignal.timeout(READ_TIMEOUT_MS))));
}

/** The assistant's rows carry the user's id as sender, but never count as the user's own. */
export const isAssistantMessage = ({ content_type }: { content_type: ChatContentType }) =>
  content_type === "ai" || content_type === "ai_text";

/** Rows that do not appear as a message of their own: state, answers drawn in their notice, mail put off. */
export const isHiddenMessage = ({ content_type, metadata }: ChatMessage) =>
  content_type === "flow_state" ||
  content_type === "platform_reply" ||
  (content_type === "email_notification" && Boolean(metadata?.dismissed_at));

export type NewChatMessage = Omit<NewRow<"chat_messages">, "burn_at" | "deleted_at" | "created_at"> & {
  /** All but the first three are accepted only in the sender's own My AI chat. */
  content_type: "text" | "image" | "video" | "ai" | "ai_text" | "intent" | "flow_state" | "system";
};

const SEND_TIMEOUT_MS = 15_000;
const FURTHER_ATTEMPTS = 2;

/** Fires when a message that is still not stored counts as failed. */
export const sendDeadline = () => AbortSignal.timeout(SEND_TIMEOUT_MS);

async function insertOrFind(message: NewChatMessage, deadline: AbortSignal) {
  const messages = () => supabase.from("chat_messages");
  const inserted = await messages().insert(message).select().abortSignal(deadline).single();
  if (inserted.error?.code !== UNIQUE_VIOLATION) return inserted;
  const { id, conversation_id, sender_id } = message;
  return messages().select().match({ id, conversation_id, sender_id }).abortSignal(deadline).single();
}

/** Stores one message and gives the stored row. A message that brings its `id` is safe to post again. */
export async function postChatMessage(message: NewChatMessage, deadline = sendDeadline()) {
  const row = { ...message, id: message.id ?? crypto.randomUUID() };
  let result = await insertOrFind(row, deadline);
  // Perhaps only the reply was lost, which a further attempt finds out.
  for (let left = FURTHER_ATTEMPTS; left > 0 && failureCode(result.error) === "NETWORK_ERROR"; left--) {
    result = await insertOrFind(row, deadline);
  }
  const { data, error } = result;
  return error ? { data: null, error } : { data: chatMessageSchema.parse(data), error };
}
