import { useQuery } from "@tanstack/react-query";
import { serverNow } from "@/core/async/serverClock";
import { activeSeasonQuery } from "./api";

/** The active season, or null, from one read that all the arena's screens share. */
export function useArenaConfig() {
  const { data, isPending, isError, refetch } = useQuery(activeSeasonQuery);
  const config = data ?? null;
  const hasNotStarted = serverNow() < Date.parse(config?.start_date ?? "");
  const hasEnded = serverNow() > Date.parse(config?.end_date ?? "");
  return {
    config,
    loading: isPending,
    failed: isError && data === undefined,
    retry: refetch,
    isLive: config !== null && !hasNotStarted && !hasEnded,
    hasNotStarted,
    hasEnded,
  };
}
