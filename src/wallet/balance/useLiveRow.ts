import { useQuery } from "@tanstack/react-query";
import { useAuthReady } from "@/core/auth/session";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import type { Feed } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";

interface LiveRowControls<Value> {
  reload: () => void;
  replace: (value: Value) => void;
}

interface LiveRowSource<Value> {
  topic: string;
  read: (userId: string) => Promise<Value | null>;
  follow: (filter: `user_id=eq.${string}`, controls: LiveRowControls<Value>) => Feed;
}

/** Tells this page's channels from those of the user's other tabs. */
const openedAt = Date.now();

/** One server-written row of the signed-in user, kept current. Visitors and guests have none. */
export function useLiveRow<Value>({ topic, read, follow }: LiveRowSource<Value>) {
  const { accountId: userId, isReady } = useAuthReady();
  const enabled = userId !== null;

  const queryKey = [topic, userId];
  const query = useQuery({
    queryKey,
    queryFn: () => (userId ? read(userId) : null),
    enabled,
    // Nothing follows the row once its last screen has closed, so nothing of it is kept.
    gcTime: 0,
    // Whoever pays in the browser or their bank's app must not find the wallet unpaid, even for the seconds that a
    // connection takes to come back.
    refetchOnWindowFocus: true,
  });

  const reload = () => reloadQueries(queryKey);
  async function replace(value: Value) {
    // A read that is still under way may predate this change.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, value);
  }

  useRealtime(enabled ? `${topic}:${userId}:${openedAt}` : null, {
    feeds: [follow(`user_id=eq.${userId}`, { reload, replace })],
    onSync: reload,
  });

  const failure = query.isLoadingError ? query.error.message || "unknown" : null;
  return {
    value: query.data ?? null,
    isLoading: !isReady || (userId !== null && query.isPending),
    /** Only while nothing is known, as of a visitor: a row that was read stays when a refresh fails. */
    error: isReady && !enabled ? "signed_out" : failure,
    retry: reload,
  };
}
