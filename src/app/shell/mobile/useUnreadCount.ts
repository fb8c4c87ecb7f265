import { skipToken, useQuery } from "@tanstack/react-query";
import { listUnreadCounts } from "@/assistant/threads/api";
import { useAuthReady } from "@/core/auth/session";
import { unwrap } from "@/core/backend/outcome";

const POLL_MS = 10_000;

/** The badge's number: what is unread in the user's AI threads. A failed read keeps the last one. */
export function useUnreadCount(): number {
  const { user } = useAuthReady();
  const { data = [] } = useQuery({
    queryKey: ["unread_threads", user?.id],
    queryFn: user ? () => unwrap(listUnreadCounts(user.id)) : skipToken,
    refetchInterval: POLL_MS,
  });
  return data.reduce((sum, thread) => sum + thread.unread_count, 0);
}
