import { onChatNews, useChatNewsChannel } from "@/core/chat/chatNews";
import { useRealtime } from "@/core/realtime/useRealtime";

/** A contact's message, the user's answer to one, or a mail. */
const FROM_OUTSIDE = /^platform_reply$|_notification$/;

/** Reads again what comes from outside the app, whenever there is more of it or news may have been missed. */
export function useOutsideNews(reload: () => unknown): void {
  useRealtime(useChatNewsChannel(), {
    private: true,
    feeds: [
      onChatNews((news) => news.kind === "message" && FROM_OUTSIDE.test(news.content_type) && reload()),
    ],
    onSync: reload,
  });
}
