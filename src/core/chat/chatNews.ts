import * as z from "zod/mini";
import { onBroadcast } from "../realtime/feeds";

/** The private channel on which the backend tells a user of what happens in any of their chats. */
export const chatNewsChannel = (userId: string) => `chats:${userId}`;

export const onNewMessage = (listener: (message: { sender_id: string }) => void) =>
  onBroadcast("message", z.object({ sender_id: z.string() }), listener);

/** A chat's title, members or preview changed, other than by a new message. */
export const onChatChange = (listener: () => void) => onBroadcast("chat", z.unknown(), listener);
