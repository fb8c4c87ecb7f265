/*
 * Reads and writes the backend data behind an open chat: the conversation, the user's membership,
 * the members' profiles and pages of messages. Most functions query a table or view directly,
 * while profiles, leavers and new members go through named backend functions. Where a Membership
 * is taken, its two ids together pick the row. Callers must mind how failure arrives:
 * readMembership rejects, whereas markCleared resolves to a result with an error in it.
 */
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { requireRows, unwrap } from "@/core/backend/outcome";
import { chatConversationSchema } from "@/core/chat/conversations";
import { memberProfileSchema } from "@/core/chat/people";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import { deleteRow } from "@/core/editing/deleteRow";

export const PAGE_SIZE = 50;

export interface Membership {
  conversation_id: string;
  user_id: string;
}

export function readConversation(id: string) {
  // When no row matches, maybeSingle gives null instead of an error. The column shown_title comes
  // back under the name title.
  return unwrap(
    supabase
      .from("chat_conversations")
      .select("id, type, kind, title:shown_title, description, avatar_url, member_count, created_by")
      .eq("id", id)
      .maybeSingle(),
  );
}

/**
 * Reads from my_memberships, whereas the marks are written to chat_members.
 */
export function readMembership(membership: Membership) {
  return unwrap(
    supabase
      .from("my_memberships")
      .select("last_clear_at")
      .match({ ...membership })
      .maybeSingle(),
  );
}

export async function markRead(membership: Membership, time: string): Promise<void> {
  await supabase
    .from("chat_members")
    .update({ last_read_at: time })
    .match({ ...membership });
}

export function markCleared(membership: Membership, time: string) {
  // Selecting the ids makes the update return the rows it changed; without that, an update that
  // matched nothing would look like a success.
  return requireRows(
    supabase
      .from("chat_members")
      .update({ last_clear_at: time })
      .match({ ...membership })
      .select("id"),
  );
}

export const deleteMembership = ({ conversation_id, user_id }: Membership) =>
  deleteRow("chat_members", { conversation_id, user_id });

export function readMemberProfiles(conversationId: string) {
  const schema = z.object({ members: z.array(memberProfileSchema) });
  return callApi("chat-member-profiles", { conversation_id: conversationId }, { schema });
}

/** Of those who were in the group together with the user and have left it. */
export const readLeaverNames = (conversationId: string, userIds: string[]) =>
  unwrap(supabase.rpc("group_leavers", { p_conversation_id: conversationId, p_user_ids: userIds }));

/**
 * Both ids form the subject, so adding the same person to another chat is a different deed. The
 * idempotency key handed to act goes out with the request.
 */
const newMember = defineDeed("chat-member", ({ conversation_id, user_id }: Membership) => ({
  subject: `${conversation_id}:${user_id}`,
  act: (membership: Membership, idempotency_key) =>
    unwrap(
      callApi(
        "chat-member-add",
        { ...membership, idempotency_key },
        { schema: z.object({ conversation: chatConversationSchema }) },
      ),
    ),
}));

/** Gives the chat that both are in now: adding a third person to a direct chat founds a group. */
export const addMember = async (membership: Membership) =>
  (await performDeed(newMember(membership), membership)).conversation;

/** The newest page of messages later than `after` and no later than `until`, newest first. */
export function readMessagePage(
  conversationId: string,
  { after, until }: { after?: string; until?: string },
) {
  // Of a range that holds 70 messages, this gives the newest 50; the 20 older ones need another
  // call with an earlier `until`. Deleted messages do not count towards the limit.
  let page = supabase
    .from("chat_messages")
    .select()
    .eq("conversation_id", conversationId)
    .is("deleted_at", null);
  // The lower bound is exclusive and the upper one inclusive, so two ranges that meet at a time
  // neither repeat nor skip a message at it.
  if (after) page = page.gt("created_at", after);
  if (until) page = page.lte("created_at", until);
  return unwrap(page.order("created_at", { ascending: false }).limit(PAGE_SIZE));
}

/** Only the sender may change a message. */
export function updateMessage(
  { id, sender_id }: { id: string; sender_id: string },
  change: Partial<Pick<Row<"chat_messages">, "content" | "metadata">>,
) {
  // The sender's id is part of the match, so for another sender's message no row is changed and
  // none comes back.
  return requireRows(supabase.from("chat_messages").update(change).match({ id, sender_id }).select("id"));
}
