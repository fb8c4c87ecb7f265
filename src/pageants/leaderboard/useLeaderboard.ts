/*
 * Serves an event's standings and reloads them when a contestant row of that event changes.
 */
import { useQuery } from "@tanstack/react-query";
import { useEffect, useMemo } from "react";
import { coalesce } from "@/core/async/coalesce";
import { reloadQueries } from "@/core/backend/queryClient";
import { onRows } from "@/core/realtime/feeds";
import { useRealtime } from "@/core/realtime/useRealtime";
import { leaderboardQuery } from "./api";

/**
 * The window handed to coalesce, meant to turn a burst of row updates into few reloads.
 */
const BURST_MS = 500;

/** Follows the contestants' totals: the votes themselves are hidden from all but their voters. */
export function useLeaderboard(eventId: string) {
  // Must stay the same object between renders: a new one each time would make the effect below
  // cancel the reload that is waiting.
  const reload = useMemo(
    () => coalesce(() => reloadQueries(leaderboardQuery(eventId).queryKey), BURST_MS),
    [eventId],
  );
  // Returns cancel as the cleanup without calling it, so a waiting reload is dropped on unmount or
  // when the event changes.
  useEffect(() => reload.cancel, [reload]);
  useRealtime(`leaderboard:${eventId}`, {
    feeds: [
      onRows(
        { table: "pageant_contestants", event: "UPDATE", filter: `event_id=eq.${eventId}` },
        reload.request,
      ),
    ],
    onSync: reload.request,
  });
  return useQuery(leaderboardQuery(eventId));
}
