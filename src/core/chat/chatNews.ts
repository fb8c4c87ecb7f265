import type { Session } from "@supabase/supabase-js";
import * as z from "zod/mini";
import { useAuthReady, watchSession } from "../auth/session";
import { sessionIdOf } from "../backend/tokenClaims";
import { onBroadcast } from "../realtime/feeds";
import { type Subscription, subscribe } from "../realtime/subscribe";

/** The private channel on which the backend tells a session of what happens in any of its user's chats. */
function channelOf(session: Session | null): string | null {
  const id = session && sessionIdOf(session);
  return id && `chats:${id}`;
}

/** For `useRealtime`. Null for a visitor. */
export const useChatNewsChannel = () => channelOf(useAuthReady().session);

/** Listens outside React, on the channel of whichever session the device has. Returns the way to leave. */
export function followChatNews(subscription: Omit<Subscription, "private">): () => void {
  let channel: string | null = null;
  let leave: (() => void) | undefined;
  const stopWatching = watchSession((session) => {
    const next = channelOf(session);
    if (next === channel) return;
    leave?.();
    channel = next;
    leave = next === null ? undefined : subscribe(next, { ...subscription, private: true });
  });
  return () => {
    stopWatching();
    leave?.();
  };
}

const newsSchema = z.discriminatedUnion("kind", [
  /** A new message, or a change of one. It names the row, which the user may be unable to read. */
  z.object({
    kind: z.enum(["message", "edit"]),
    chat_id: z.string(),
    id: z.string(),
    sender_id: z.string(),
    content_type: z.string(),
  }),
  /** The chat's title or members changed. */
  z.object({ kind: z.literal("chat"), chat_id: z.string() }),
  /** The user has read or cleared the chat, perhaps on another device. */
  z.object({ kind: z.literal("mark"), chat_id: z.string(), last_clear_at: z.nullable(z.string()) }),
]);

type ChatNews = z.infer<typeof newsSchema>;

/** Everybody listens to the one feed, so no newcomer has the channel opened anew. */
export const onChatNews = (listener: (news: ChatNews) => void) => onBroadcast("news", newsSchema, listener);
