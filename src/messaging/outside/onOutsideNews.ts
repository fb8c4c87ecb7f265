import { onChatNews } from "@/core/chat/chatNews";

/** A contact's messages and the answers to them are stored in the user's own name. */
export const onOutsideNews = (userId: string | undefined, reload: () => unknown) =>
  onChatNews((news) => news.kind === "message" && news.sender_id === userId && reload());
