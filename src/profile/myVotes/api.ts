import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { readAllRows } from "@/core/backend/rows";

/** All of them, for the totals. A pageant's vote has a contestant and an event of its own. */
const readMyVotes = (userId: string) =>
  readAllRows(() =>
    supabase
      .from("votes")
      .select(
        "id, vote_type, vote_count, amount_paid, paid_quon, test_mode, created_at, contestants(name, photo_url), pageant_contestant, pageant_events(name)",
      )
      .eq("voter_id", userId)
      // A test's votes are void after it.
      .or("status.is.null,status.neq.void")
      .order("created_at", { ascending: false })
      .order("id"),
  );

export type MyVote = Awaited<ReturnType<typeof readMyVotes>>[number];

export const myVotesQuery = (userId: string | null) =>
  queryOptions({ queryKey: ["my-votes", userId], queryFn: () => (userId ? readMyVotes(userId) : []) });
