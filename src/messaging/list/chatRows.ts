/*
 * Checks the rows of the backend's chat view and turns them into the smaller rows that the list
 * draws and caches. Title, picture, preview and unread mark are settled in this one step, so
 * whoever reads a ChatListRow need not know the read and clear marks behind it.
 */
import * as z from "zod/mini";

const nullableText = z.nullable(z.string());

const sharedFields = {
  id: z.string(),
  type: z.enum(["direct", "group"]),
  kind: nullableText,
  avatar_url: nullableText,
  last_message_preview: nullableText,
  last_message_at: nullableText,
  member_count: z.number(),
};

/** A row of the view `chat_list`. */
export const listedChatSchema = z.object({
  ...sharedFields,
  title: nullableText,
  last_read_at: nullableText,
  last_clear_at: nullableText,
  wrote_last: z.boolean(),
  peer_name: nullableText,
  peer_avatar_url: nullableText,
});

type ListedChat = z.infer<typeof listedChatSchema>;

/** One chat as the list draws and caches it. */
export const chatListRowSchema = z.object({ ...sharedFields, title: z.string(), unread: z.boolean() });

export type ChatListRow = z.infer<typeof chatListRowSchema>;

/**
 * Compares instants, not texts, so offsets may differ: 10:00+08:00 is not later than 02:00+00:00.
 * Equal times are not later, and neither is a missing one.
 */
const isLater = (time: string | null, mark: string) => time !== null && Date.parse(time) > Date.parse(mark);

/**
 * The English form is also what a cached row carries; mergeListItems recognises it and puts it
 * into the user's language.
 */
export const UNNAMED_GROUP = { en: "Group", zh: "群组" };

/**
 * A peer's name is replaced only when null, a group's title also when empty.
 */
function titleOf({ kind, type, title, peer_name }: ListedChat): string {
  if (kind === "my_ai") return "My AI";
  return type === "direct" ? (peer_name ?? "Chat") : title || UNNAMED_GROUP.en;
}

export function toChatListRow(chat: ListedChat): ChatListRow {
  const { id, type, kind, member_count, last_message_at, last_read_at, last_clear_at } = chat;
  // The preview is the chat's, not the member's: it may quote what this member cleared or never saw.
  const cleared = last_clear_at !== null && !isLater(last_message_at, last_clear_at);
  // A message exactly as old as the clear mark counts as cleared. A chat without a read mark is
  // not shown as unread.
  return {
    id,
    type,
    kind,
    member_count,
    last_message_at,
    title: titleOf(chat),
    avatar_url: type === "direct" ? chat.peer_avatar_url : chat.avatar_url,
    last_message_preview: cleared ? null : chat.last_message_preview,
    unread: !cleared && !chat.wrote_last && last_read_at !== null && isLater(last_message_at, last_read_at),
  };
}
