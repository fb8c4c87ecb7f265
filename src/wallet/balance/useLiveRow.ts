import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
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
  /** What else the read depends on; null holds it back until that is known. */
  variant?: string | null;
  read: (userId: string) => Promise<Value | null>;
  follow: (filter: `user_id=eq.${string}`, controls: LiveRowControls<Value>) => Feed;
}

let lastStamp = 0;

/** The present in epoch milliseconds, moved on where several hooks start within one. */
function uniqueStamp(): number {
  lastStamp = Math.max(Date.now(), lastStamp + 1);
  return lastStamp;
}

/** One server-written row of the signed-in user, kept current. Visitors and guests have none. */
export function useLiveRow<Value>({ topic, variant = "", read, follow }: LiveRowSource<Value>) {
  const { accountId: userId, isReady } = useAuthReady();
  const [stamp] = useState(uniqueStamp);
  const enabled = userId !== null && variant !== null;

  const queryKey = [topic, userId, variant];
  // Nothing follows the row once its last screen has closed, so nothing of it is kept.
  const query = useQuery({ queryKey, queryFn: () => (userId ? read(userId) : null), enabled, gcTime: 0 });

  const reload = () => reloadQueries(queryKey);
  async function replace(value: Value) {
    // A read that is still under way may predate this change.
    await queryClient.cancelQueries({ queryKey });
    queryClient.setQueryData(queryKey, value);
  }

  useRealtime(enabled ? `${topic}:${userId}:${stamp}` : null, {
    feeds: [follow(`user_id=eq.${userId}`, { reload, replace })],
    onSync: reload,
  });

  return {
    value: query.isSuccess ? query.data : null,
    isLoading: !isReady || (userId !== null && query.isPending),
    error: query.error ? query.error.message || "unknown" : null,
  };
}
