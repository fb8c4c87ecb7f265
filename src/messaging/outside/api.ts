/*
 * Reads the user's exchanges with contacts on outside platforms, and sends or suggests answers.
 * Both queries gather notices and replies, merge them with `toEntries`, and then reduce them to
 * the latest per contact or to one thread. An answer goes out as a deed, whose act calls the
 * backend.
 */
import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { containing, readAllRows } from "@/core/backend/rows";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import { latestByContact, threadWith, toEntries } from "./entries";
import type { OutsidePlatform } from "./platforms";

/**
 * Applies to notices and replies separately, so one thread is built from at most 1000 rows.
 */
const NEWEST_ROWS = 500;

/** Each contact's latest entry, however old it is. */
export const contactsQuery = (userId: string, platform: OutsidePlatform) =>
  queryOptions({
    queryKey: ["outside_contacts", userId, platform.name],
    async queryFn() {
      // The second order, by `id`, settles ties in `created_at`, so equal times come in the same
      // order on each read.
      const rows = await readAllRows(() =>
        supabase
          .rpc("latest_outside_messages", { p_platform: platform.name, p_contact_key: platform.contactKey })
          .order("created_at", { ascending: false })
          .order("id"),
      );
      // One call brings both kinds, told apart here by `content_type`.
      const ofKind = (kind: string) => rows.filter((row) => row.content_type === kind);
      return latestByContact(toEntries(platform, ofKind(platform.kind), ofKind("platform_reply")));
    },
  });

/**
 * Notices and replies alike are looked up under the user's own `sender_id`. The match on `content`
 * is a text search, which can also hit a row that has the contact's key elsewhere in its content.
 */
function readNewest(userId: string, kind: OutsidePlatform["kind"] | "platform_reply", contact: string) {
  return unwrap(
    supabase
      .from("chat_messages")
      .select("id, conversation_id, content, created_at")
      .eq("sender_id", userId)
      .eq("content_type", kind)
      .like("content", containing(contact))
      .order("created_at", { ascending: false })
      .limit(NEWEST_ROWS),
  );
}

/** The latest exchange with one contact. */
export const threadQuery = (userId: string, platform: OutsidePlatform, contact: string) =>
  queryOptions({
    queryKey: ["outside_thread", userId, platform.name, contact],
    async queryFn() {
      // Both reads run at once, and if either rejects the query fails, rather than showing half of
      // the exchange.
      const [notices, replies] = await Promise.all([
        readNewest(userId, platform.kind, contact),
        readNewest(userId, "platform_reply", contact),
      ]);
      return threadWith(contact, toEntries(platform, notices, replies));
    },
  });

interface Reply {
  platform: OutsidePlatform["name"];
  contact: string;
  text: string;
  /** The contact's message that is answered. */
  notice: { id: string; conversation_id: string };
}

/**
 * The subject names the platform and the contact but not the text, for example "discord:42".
 */
const outsideReply = defineDeed("reply", (platform: OutsidePlatform["name"], contact: string) => ({
  subject: `${platform}:${contact}`,
  // The key travels with the request, so the server can recognise a repeated attempt as the same
  // reply.
  act: ({ text, notice }: Pick<Reply, "text" | "notice">, idempotency_key) =>
    unwrap(
      callApi("platform-push-reply", {
        platform,
        external_id: contact,
        text,
        conversation_id: notice.conversation_id,
        in_reply_to_message_id: notice.id,
        idempotency_key,
      }),
    ),
}));

/** Throws unless it is sent. */
export const pushReply = ({ platform, contact, text, notice: { id, conversation_id } }: Reply) =>
  performDeed(outsideReply(platform, contact), { text, notice: { id, conversation_id } });

/**
 * Returns the outcome of `callApi` without `unwrap`, so the caller has to look at it for a
 * failure.
 */
export const suggestReply = (noticeId: string) => callApi("platform-suggest-reply", { message_id: noticeId });
