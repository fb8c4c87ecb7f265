import * as z from "zod/mini";
import { onBroadcast } from "../realtime/feeds";

/** The private channel on which the backend tells a user of what happens in any of their chats. */
export const chatNewsChannel = (userId: string) => `chats:${userId}`;

const newsSchema = z.discriminatedUnion("kind", [
  /** A new message, or a change of one. It names the row, which the user may be unable to read. */
  z.object({ kind: z.enum(["message", "edit"]), chat_id: z.string(), id: z.string(), sender_id: z.string() }),
  /** The chat's title or members changed. */
  z.object({ kind: z.literal("chat"), chat_id: z.string() }),
  /** The user has read or cleared the chat, perhaps on another device. */
  z.object({ kind: z.literal("mark"), chat_id: z.string() }),
]);

type ChatNews = z.infer<typeof newsSchema>;

/** Everybody listens to the one feed, so no newcomer has the channel opened anew. */
export const onChatNews = (listener: (news: ChatNews) => void) => onBroadcast("news", newsSchema, listener);
