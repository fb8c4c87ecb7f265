import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { readLocalCache, writeLocalCache } from "@/core/cache/localCache";
import type { OutsidePlatform } from "../outside/platforms";
import { type ChatListRow, chatListRowSchema, listedChatSchema, toChatListRow } from "./chatRows";

/** The most rows that the backend gives in one answer. */
const PAGE_SIZE = 1000;
const SUMMARY_ROWS = 200;
const CACHE_NAME = "messages_chat_rows";

/** Every chat of the signed-in user, newest first. */
async function loadChatRows(signal: AbortSignal): Promise<ChatListRow[]> {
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

export async function readListedChats(ids: string[]): Promise<ChatListRow[]> {
  const rows = await unwrap(supabase.from("chat_list").select().in("id", ids));
  return rows.map((row) => toChatListRow(listedChatSchema.parse(row)));
}

/** Starts from the device's copy, which every read renews. A visitor has no chats. */
export const chatRowsQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: [CACHE_NAME, userId],
    async queryFn({ signal }) {
      if (!userId) return [];
      const rows = await loadChatRows(signal);
      writeLocalCache(CACHE_NAME, userId, rows);
      return rows;
    },
    initialData: () =>
      userId ? (readLocalCache(CACHE_NAME, userId, z.array(chatListRowSchema)) ?? undefined) : [],
  });

/** Reads some of the chats again, of which there is news, and tells whether they could take their place on the list. */
export async function renewChatRows(userId: string, ids: string[]): Promise<boolean> {
  const { queryKey } = chatRowsQuery(userId);
  const list = queryClient.getQueryState(queryKey);
  // Where the whole list could not be read, others of its chats may have changed as well.
  if (!list?.data || list.error || list.fetchStatus !== "idle") return false;
  const fresh = await readListedChats(ids).catch(() => null);
  // What has changed the list meanwhile may be older or newer than these rows.
  if (!fresh || queryClient.getQueryState(queryKey) !== list) return false;

  const rows = [...list.data.filter(({ id }) => !ids.includes(id)), ...fresh];
  queryClient.setQueryData(queryKey, rows);
  writeLocalCache(CACHE_NAME, userId, rows);
  return true;
}

export function listLinkedPlatforms(userId: string) {
  return unwrap(
    supabase.from("user_external_accounts").select("platform").eq("user_id", userId).eq("verified", true),
  );
}

export function listNotifications(userId: string, platform: OutsidePlatform) {
  return unwrap(
    supabase
      .from("chat_messages")
      .select("content, created_at")
      .eq("sender_id", userId)
      .eq("content_type", platform.kind)
      .order("created_at", { ascending: false })
      .limit(SUMMARY_ROWS),
  );
}

export function listEmailThreads(userId: string) {
  return unwrap(
    supabase
      .from("email_threads")
      .select("id, subject, ai_summary, last_message_at")
      .eq("user_id", userId)
      .order("last_message_at", { ascending: false })
      .limit(SUMMARY_ROWS),
  );
}
