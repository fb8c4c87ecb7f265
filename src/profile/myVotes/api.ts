import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const VOTES_READ = 100;

/** A pageant's vote has no arena contestant, and is listed all the same. */
const readMyVotes = (userId: string) =>
  unwrap(
    supabase
      .from("votes")
      .select("id, vote_type, vote_count, amount_paid, created_at, contestants(name, photo_url)")
      .eq("voter_id", userId)
      .order("created_at", { ascending: false })
      .limit(VOTES_READ),
  );

export type MyVote = Awaited<ReturnType<typeof readMyVotes>>[number];

export const myVotesQuery = (userId: string | null) =>
  queryOptions({ queryKey: ["my-votes", userId], queryFn: () => (userId ? readMyVotes(userId) : []) });
