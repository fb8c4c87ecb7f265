import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import type { OutsidePlatform } from "../outside/platforms";
import { type ChatListRow, listedChatSchema, toChatListRow } from "./chatRows";

/** The most rows that the backend gives in one answer. */
const PAGE_SIZE = 1000;
const SUMMARY_ROWS = 200;

/** Every chat of the signed-in user, newest first. Throws when a read fails. */
export async function loadChatRows(signal: AbortSignal): Promise<ChatListRow[]> {
  const rows = new Map<string, ChatListRow>();
  for (let from = 0; ; from += PAGE_SIZE) {
    const page = await unwrap(
      supabase
        .from("chat_list")
        .select()
        .order("last_message_at", { ascending: false, nullsFirst: false })
        .order("id")
        .range(from, from + PAGE_SIZE - 1)
        .abortSignal(signal),
    );
    // By id, because a chat can slide from one page to the next between two reads.
    for (const chat of page.map((row) => listedChatSchema.parse(row))) rows.set(chat.id, toChatListRow(chat));
    if (page.length < PAGE_SIZE) return [...rows.values()];
  }
}

export function listLinkedPlatforms(userId: string) {
  return supabase
    .from("user_external_accounts")
    .select("platform")
    .eq("user_id", userId)
    .eq("verified", true);
}

export function listNotifications(userId: string, platform: OutsidePlatform) {
  return supabase
    .from("chat_messages")
    .select("content, created_at")
    .eq("sender_id", userId)
    .eq("content_type", platform.kind)
    .order("created_at", { ascending: false })
    .limit(SUMMARY_ROWS);
}

export function listEmailThreads(userId: string) {
  return supabase
    .from("email_threads")
    .select("id, subject, ai_summary, last_message_at")
    .eq("user_id", userId)
    .order("last_message_at", { ascending: false })
    .limit(SUMMARY_ROWS);
}
