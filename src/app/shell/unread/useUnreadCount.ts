import { useQuery } from "@tanstack/react-query";
import { useAuth } from "@/core/auth/AuthProvider";
import { myAINewsQuery } from "@/messaging/list/myAINews";
import { unreadThreadsQuery } from "./api";

const POLL_MS = 10_000;

/**
 * Unread messages in the user's AI threads, and one for My AI's own chat; chats with people do not count. A failed read
 * keeps the last number.
 */
export function useUnreadCount(): number {
  const userId = useAuth().user?.id;
  const { data: threads = [] } = useQuery({ ...unreadThreadsQuery(userId), refetchInterval: POLL_MS });
  const { data: news } = useQuery({ ...myAINewsQuery(userId), refetchInterval: POLL_MS });
  return threads.reduce((sum, thread) => sum + thread.unread_count, news ? 1 : 0);
}
