import { QueryClient, type QueryKey } from "@tanstack/react-query";

export const queryClient = new QueryClient({
  defaultOptions: {
    // The backend client tries each read twice itself, and an offline screen should say so rather than spin.
    queries: { retry: false, networkMode: "always", refetchOnReconnect: true, refetchOnWindowFocus: false },
    // By default a mutation waits for the network, which could send money long after the user gave up.
    mutations: { networkMode: "always" },
  },
});

/**
 * Reads the queries under a key again, because their data has changed. Invalidating alone would
 * settle for a first read that is still under way, and that read may predate the change.
 */
export async function reloadQueries(queryKey: QueryKey): Promise<void> {
  await queryClient.cancelQueries({ queryKey });
  await queryClient.invalidateQueries({ queryKey });
}

/**
 * Reads all server state again for a visitor who has signed in. What is on the screen stays meanwhile, and with it
 * what they are in the middle of.
 */
export function renewServerState(): void {
  queryClient.removeQueries({ type: "inactive" });
  void reloadQueries([]);
}

/** Drops all server state, so that one user never sees what was read for another. */
export function forgetServerState(): void {
  queryClient.getMutationCache().clear();
  void queryClient.resetQueries();
}
