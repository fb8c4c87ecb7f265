import * as z from "zod/mini";
import { callApi } from "../backend/callApi";
import { unwrap } from "../backend/outcome";
import { defineDeed } from "../deeds/defineDeed";
import { performDeed } from "../deeds/performDeed";

/** A `chat_conversations` row, from a read, a server function or the device's cache. */
export const chatConversationSchema = z.object({
  id: z.string(),
  type: z.enum(["direct", "group"]),
  kind: z.nullable(z.string()),
  title: z.nullable(z.string()),
  description: z.nullish(z.string()),
  avatar_url: z.nullable(z.string()),
  member_count: z.number(),
  created_by: z.nullable(z.string()),
});

export type ChatConversation = z.infer<typeof chatConversationSchema>;

/** The one direct chat of the signed-in user and another, made on first use. */
export function findOrCreateDirectChat(otherUserId: string) {
  return callApi("find-or-create-direct-conversation", { otherUserId });
}

interface NewGroup {
  title: string;
  description?: string;
  memberUserIds: string[];
}

const newGroup = defineDeed("group", () => ({
  act: (group: NewGroup, idempotency_key) =>
    unwrap(callApi("create-group-conversation", { ...group, idempotency_key })),
}));

export const createGroupChat = (group: NewGroup) => performDeed(newGroup(), group);
