import { skipToken, useQuery } from "@tanstack/react-query";
import { useEffect, useMemo } from "react";
import * as z from "zod/mini";
import { coalesce } from "@/core/async/coalesce";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { readLocalCache, writeLocalCache } from "@/core/cache/localCache";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { loadChatRows } from "./api";
import { type ChatListRow, chatListRowSchema } from "./chatRows";

const CACHE_NAME = "messages_chat_rows";
const RELOAD_DELAY_MS = 600;

const keyOf = (userId: string | undefined) => [CACHE_NAME, userId];

/** The user's chats: from the device at once, then live. A failed read keeps the rows and the cache. */
export function useChatRows(userId: string | undefined) {
  const query = useQuery({
    queryKey: keyOf(userId),
    queryFn: userId
      ? async ({ signal }) => {
          const rows = await loadChatRows(signal);
          writeLocalCache(CACHE_NAME, userId, rows);
          return rows;
        }
      : skipToken,
    initialData: () =>
      userId ? (readLocalCache(CACHE_NAME, userId, z.array(chatListRowSchema)) ?? undefined) : [],
  });

  const reload = useMemo(() => coalesce(() => reloadQueries(keyOf(userId)), RELOAD_DELAY_MS), [userId]);
  useEffect(() => reload.cancel, [reload]);
  useRealtime(userId ? "chat_list_realtime" : null, {
    feeds: [
      onRows({ table: "chat_conversations", event: "*" }, reload.request),
      onRows({ table: "chat_messages", event: "*" }, reload.request),
      onRows({ table: "chat_members", event: "*", filter: `user_id=eq.${userId}` }, reload.request),
    ],
    onSync: reload.request,
  });

  return query;
}

/** Takes a chat off the list ahead of the reload that its change event brings. */
export function dropChatRow(userId: string, conversationId: string) {
  queryClient.setQueryData<ChatListRow[]>(keyOf(userId), (rows) =>
    rows?.filter(({ id }) => id !== conversationId),
  );
}
