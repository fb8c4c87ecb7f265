/*
 * Reads the current contest with its contestants for the arena page, and adjusts that cached read
 * after a free vote. The standings stand below `ARENA_KEY`, so `reloadArena` reads them again and
 * replaces the local adjustment with the backend's figures.
 */
import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { ARENA_KEY } from "../season/api";

/**
 * Shared by both reads of contestants, so they have the same shape with and without a contest.
 */
const CONTESTANT =
  "id, contest_id, name, country_code, photo_url, total_votes, rank, avatar_bio, avatar_personality, created_at";

/**
 * Several contests may be active. The newest comes first and the limit cuts the rest, since
 * `maybeSingle` fails on more than one row.
 */
const selectCurrentContest = <Columns extends string>(columns: Columns) =>
  supabase
    .from("contests")
    .select(columns)
    .eq("status", "active")
    .order("created_at", { ascending: false })
    .limit(1);

export const readCurrentContest = () => unwrap(selectCurrentContest("*").maybeSingle());

/** The current contest and its contestants, the leader first. Without a contest, those of every contest. */
export const standingsQuery = queryOptions({
  queryKey: [ARENA_KEY, "standings"],
  async queryFn() {
    const current = await unwrap(
      selectCurrentContest(`*, contestants(${CONTESTANT})`)
        .order("total_votes", { referencedTable: "contestants", ascending: false })
        .order("rank", { referencedTable: "contestants" })
        .maybeSingle(),
    );
    if (current) {
      const { contestants, ...contest } = current;
      return { contest, contestants };
    }
    const contestants = await unwrap(
      supabase
        .from("contestants")
        .select(CONTESTANT)
        .order("total_votes", { ascending: false })
        .order("rank"),
    );
    return { contest: null, contestants };
  },
});

/** Shows the user's own vote in the total until that has been read again. */
export function addToShownTotal(contestantId: string) {
  // With no standings in the cache the updater returns undefined and nothing is written. Only the
  // total changes; order and rank wait for the next read.
  queryClient.setQueryData(
    standingsQuery.queryKey,
    (standings) =>
      standings && {
        ...standings,
        contestants: standings.contestants.map((contestant) =>
          contestant.id === contestantId
            ? { ...contestant, total_votes: contestant.total_votes + 1 }
            : contestant,
        ),
      },
  );
}
