import { useQuery } from "@tanstack/react-query";
import { reloadQueries } from "@/core/backend/queryClient";
import { loadEntries } from "./api";
import type { OutsidePlatform } from "./platforms";

/** The contact list and the threads share one read, so a thread opens at once and is then read again. */
export function useOutsideEntries(userId: string, platform: OutsidePlatform) {
  const queryKey = ["outside_entries", userId, platform.name];
  const { data } = useQuery({ queryKey, queryFn: () => loadEntries(userId, platform) });
  return { entries: data, reload: () => reloadQueries(queryKey) };
}
