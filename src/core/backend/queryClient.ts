import { onlineManager, type Query, QueryClient, type QueryKey } from "@tanstack/react-query";
import { onNetworkChange } from "@/platform/network";

/** An app stays open for days, and its user comes back to what it showed then. */
const LONG_AWAY_MS = 5 * 60_000;

export const queryClient = new QueryClient({
  defaultOptions: {
    // The backend client tries each read twice itself, and an offline screen should say so rather than spin.
    queries: {
      retry: false,
      networkMode: "always",
      refetchOnReconnect: true,
      refetchOnWindowFocus: ({ state }) => Date.now() - state.dataUpdatedAt > LONG_AWAY_MS,
    },
    // By default a mutation waits for the network, which could send money long after the user gave up.
    mutations: { networkMode: "always" },
  },
});

/** For a query whose answer must not change by itself under its reader's finger. */
export const readOnlyWhenAsked = { refetchOnReconnect: false, refetchOnWindowFocus: false };

// When the network is back, open screens read again. In the phone app only the app itself hears of that.
if (globalThis.window) onlineManager.setEventListener(onNetworkChange);

const isFirstRead = ({ state }: Query) => state.data === undefined && state.fetchStatus === "fetching";

/**
 * Reads the queries under a key again, because their data has changed. Invalidating alone would settle for a read that
 * is still under way, and that read may predate the change. A first read is shown before it is repeated: the screen
 * waits for it. Calls that come together share one read.
 */
export async function reloadQueries(queryKey: QueryKey): Promise<void> {
  const firstReads = queryClient.getQueryCache().findAll({ queryKey, predicate: isFirstRead });
  const others = { queryKey, predicate: (query: Query) => !firstReads.includes(query) };
  const shared = { cancelRefetch: false };

  await queryClient.cancelQueries(others);
  await Promise.all([
    queryClient.invalidateQueries(others, shared),
    ...firstReads.map(async (query) => {
      await query.promise?.catch(() => {});
      await queryClient.invalidateQueries({ queryKey: query.queryKey, exact: true }, shared);
    }),
  ]);
}

/**
 * Reads all server state again for a visitor who has signed in. What is on the screen stays meanwhile, and with it
 * what they are in the middle of.
 */
export function renewServerState(): void {
  queryClient.removeQueries({ type: "inactive" });
  void reloadQueries([]);
}

/** Reads again what the open screens could not read, once a session that had run out is renewed. */
export function retryFailedReads(): void {
  void queryClient.refetchQueries({ type: "active", predicate: ({ state }) => state.status === "error" });
}

/** Drops all server state, so that one user never sees what was read for another. */
export function forgetServerState(): void {
  queryClient.getMutationCache().clear();
  void queryClient.resetQueries();
}
