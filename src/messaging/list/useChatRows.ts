import { useQuery } from "@tanstack/react-query";
import { useEffect, useMemo } from "react";
import { coalesce } from "@/core/async/coalesce";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { onChatNews, useChatNewsChannel } from "@/core/chat/chatNews";
import { isBurnMessage, readTextForm } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";
import { useRealtime } from "@/core/realtime/useRealtime";
import { useFirstScreenShown } from "@/core/shell/firstScreen";
import { chatRowsQuery, renewChatRows } from "./api";
import { myAINewsQuery } from "./myAINews";

const RELOAD_DELAY_MS = 600;
/** Of more chats at once, the whole list is read: their ids would make too long an address. */
const MOST_RENEWED = 50;

/** Reads again the chats that the news names, or all after an outage, when some may have changed unheard. */
function listKeeper(userId: string | undefined) {
  const named = new Set<string>();
  let wantsAll = false;
  const reading = coalesce(async () => {
    const ids = [...named];
    const some = !wantsAll && ids.length <= MOST_RENEWED;
    named.clear();
    wantsAll = false;
    if (some && userId && (await renewChatRows(userId, ids))) return;
    await reloadQueries(chatRowsQuery(userId).queryKey);
  }, RELOAD_DELAY_MS);

  return {
    renew(chatId: string) {
      named.add(chatId);
      reading.request();
    },
    reload() {
      wantsAll = true;
      reading.request();
    },
    stop: reading.cancel,
  };
}

/** The user's chats: from the device at once, then live. A failed read keeps the rows and the cache. */
export function useChatRows(userId: string | undefined) {
  const query = useQuery({
    ...chatRowsQuery(userId),
    enabled: useFirstScreenShown(),
    // The channel can take ten seconds to notice that it died while the app slept.
    refetchOnWindowFocus: true,
  });

  const keeper = useMemo(() => listKeeper(userId), [userId]);
  useEffect(() => keeper.stop, [keeper]);
  useRealtime(useChatNewsChannel(), {
    private: true,
    feeds: [onChatNews(({ chat_id }) => keeper.renew(chat_id))],
    onSync: keeper.reload,
  });

  return query;
}

/** Takes a chat off the list ahead of the reload that its news brings. */
export function dropChatRow(userId: string, conversationId: string) {
  queryClient.setQueryData(chatRowsQuery(userId).queryKey, (rows) =>
    rows?.filter(({ id }) => id !== conversationId),
  );
}

/** Shows the newest message that the user has read or written in a chat, ahead of the next read of the list. */
export function noteSeen(
  userId: string,
  { conversation_id, content_type, content, created_at, burn }: ChatMessage,
) {
  const isPlain =
    content_type === "text" &&
    !isBurnMessage({ burn, content }) &&
    readTextForm(content ?? "").form === "plain";
  const seen = {
    unread: false,
    last_message_at: created_at,
    ...(isPlain && { last_message_preview: content }),
  };
  queryClient.setQueryData(chatRowsQuery(userId).queryKey, (rows) =>
    rows?.map((row) => (row.id === conversation_id ? { ...row, ...seen } : row)),
  );
  queryClient.setQueryData(myAINewsQuery(userId).queryKey, (chatId) =>
    chatId === conversation_id ? null : chatId,
  );
}
