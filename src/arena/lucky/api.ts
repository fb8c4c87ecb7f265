import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { ARENA_KEY } from "../season/api";

const SHOWN_RESULTS = 20;

export const ticketsSoldQuery = queryOptions({
  queryKey: [ARENA_KEY, "tickets_sold"],
  queryFn: () => unwrap(supabase.rpc("lucky_tickets_sold")),
  // The page asks ahead of its cards, which then need not ask again.
  staleTime: 2000,
});

async function readTickets(userId: string) {
  const entries = await unwrap(
    supabase.from("lottery_entries").select("ticket_number").eq("user_id", userId).order("ticket_number"),
  );
  return entries.flatMap(({ ticket_number }) => ticket_number ?? []);
}

export const myTicketsQuery = (userId: string | null) =>
  queryOptions({
    queryKey: [ARENA_KEY, "my_tickets", userId],
    queryFn: userId ? () => readTickets(userId) : skipToken,
  });

/** Without a season, those of every season. */
export const drawResultsQuery = (seasonId: string | undefined) =>
  queryOptions({
    queryKey: [ARENA_KEY, "draw_results", seasonId],
    queryFn: () =>
      unwrap(
        supabase
          .from("lucky_draw_results")
          .select("id, winner_zumi_number, winner_name, ticket_number, prize_amount, prize_rank, drawn_at")
          .match(seasonId ? { season_id: seasonId } : {})
          .order("prize_rank")
          .order("drawn_at")
          .limit(SHOWN_RESULTS),
      ),
  });
