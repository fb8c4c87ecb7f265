import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { PAGEANT_KEY } from "../events/api";

/** The generated type of a view allows null in every column. */
const standingSchema = z.object({
  contestant_id: z.string(),
  rank: z.number(),
  display_name: z.string(),
  contestant_number: z.number(),
  country_code: z.string(),
  free_votes: z.number(),
  paid_votes: z.number(),
  package_votes: z.number(),
  lottery_votes: z.number(),
  engagement_votes: z.number(),
  total_votes: z.number(),
});

export type Standing = z.infer<typeof standingSchema>;

export const leaderboardQuery = (eventId: string) =>
  queryOptions({
    queryKey: [PAGEANT_KEY, "leaderboard", eventId],
    async queryFn() {
      const rows = await unwrap(
        supabase.from("contestant_total_votes").select().eq("event_id", eventId).order("rank").limit(100),
      );
      return z.array(standingSchema).parse(rows);
    },
    // No feed: each vote would be told to everybody who is looking.
    refetchInterval: 30_000,
  });
