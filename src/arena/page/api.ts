import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";
import { ARENA_KEY } from "../season/api";

export const readCurrentContest = () =>
  unwrap(
    supabase
      .from("contests")
      .select()
      .eq("status", "active")
      .order("created_at", { ascending: false })
      .limit(1)
      .maybeSingle(),
  );

/** The current contest and its contestants, the leader first. Without a contest, those of every contest. */
export const standingsQuery = queryOptions({
  queryKey: [ARENA_KEY, "standings"],
  async queryFn() {
    const contest = await readCurrentContest();
    const contestants = await unwrap(
      supabase
        .from("contestants")
        .select(
          "id, contest_id, name, country_code, photo_url, total_votes, rank, avatar_bio, avatar_personality, created_at",
        )
        .match(contest ? { contest_id: contest.id } : {})
        .order("total_votes", { ascending: false })
        .order("rank"),
    );
    return { contest, contestants };
  },
});

/** Shows the user's own vote in the total until that has been read again. */
export function addToShownTotal(contestantId: string) {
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
