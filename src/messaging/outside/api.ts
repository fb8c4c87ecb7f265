import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import { type OutsideEntry, toEntries } from "./entries";
import type { OutsidePlatform } from "./platforms";

const NEWEST_ROWS = 500;

function readNewest(userId: string, kind: OutsidePlatform["kind"] | "platform_reply") {
  return unwrap(
    supabase
      .from("chat_messages")
      .select("id, conversation_id, content, created_at")
      .eq("sender_id", userId)
      .eq("content_type", kind)
      .order("created_at", { ascending: false })
      .limit(NEWEST_ROWS),
  );
}

/** The user's recent exchanges with all contacts of one platform. */
async function loadEntries(userId: string, platform: OutsidePlatform): Promise<OutsideEntry[]> {
  const [notices, replies] = await Promise.all([
    readNewest(userId, platform.kind),
    readNewest(userId, "platform_reply"),
  ]);
  return toEntries(platform, notices, replies);
}

/** The contact list and the threads share one read, so a thread opens at once and is then read again. */
export const entriesQuery = (userId: string, platform: OutsidePlatform) =>
  queryOptions({
    queryKey: ["outside_entries", userId, platform.name],
    queryFn: () => loadEntries(userId, platform),
  });

interface Reply {
  platform: OutsidePlatform["name"];
  contact: string;
  text: string;
  /** The contact's message that is answered. */
  notice: { id: string; conversation_id: string };
}

const outsideReply = defineDeed("reply", (platform: OutsidePlatform["name"], contact: string) => ({
  subject: `${platform}:${contact}`,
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

export const suggestReply = (noticeId: string) => callApi("platform-suggest-reply", { message_id: noticeId });
