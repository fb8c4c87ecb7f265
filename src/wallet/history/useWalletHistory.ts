import { useInfiniteQuery } from "@tanstack/react-query";
import { useAuthReady } from "@/core/auth/session";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { type HistorySelection, historyQuery } from "./api";

/** A wallet's entries, newest first and page by page. A new entry brings it back to the first page. */
export function useWalletHistory({
  wallet = "unified",
  pageSize = 20,
  types = [],
  enableRealtime = true,
}: Partial<HistorySelection> & { enableRealtime?: boolean } = {}) {
  const { user } = useAuthReady();
  const options = historyQuery(user?.id, { wallet, pageSize, types });
  const query = useInfiniteQuery(options);

  async function refresh() {
    await queryClient.cancelQueries({ queryKey: options.queryKey });
    // A failure reaches the screen as the query's error.
    await queryClient.infiniteQuery({ ...options, pages: 1 }).catch(() => {});
  }

  /** A reconnect alone takes away neither the pages being read nor the one just asked for. */
  async function onSync() {
    // The screen may be a moment behind the tap.
    const { fetchStatus, fetchMeta } = queryClient.getQueryState(options.queryKey) ?? {};
    const wasPaging = fetchStatus === "fetching" && fetchMeta?.fetchMore?.direction === "forward";
    await reloadQueries(options.queryKey);
    if (wasPaging) await query.fetchNextPage();
  }

  const live = enableRealtime && user !== null;
  // A platform administrator may read every user's entries, which must not reset their own list.
  const ownInserts = { event: "INSERT", filter: `user_id=eq.${user?.id}` } as const;
  useRealtime(live && wallet !== "ai" ? `wallet-history-quon-${wallet}` : null, {
    feeds: [
      onRows({ table: "quon_wallet_ledger", ...ownInserts }, refresh),
      onRows({ table: "usd_wallet_ledger", ...ownInserts }, refresh),
    ],
    onSync,
  });
  useRealtime(live && wallet !== "main" ? `wallet-history-ai-${wallet}` : null, {
    feeds: [onRows({ table: "ai_execution_wallet_ledger", ...ownInserts }, refresh)],
    onSync,
  });

  return { query, refresh };
}
