import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";
import { ARENA_KEY } from "../../season/api";

/** When the season's newest draw was made. */
export const newestDrawQuery = (seasonId: string) =>
  queryOptions({
    queryKey: [ARENA_KEY, "newest_draw", seasonId],
    async queryFn() {
      const results = supabase.from("lucky_draw_results").select("drawn_at").eq("season_id", seasonId);
      const newest = await unwrap(results.order("drawn_at", { ascending: false }).limit(1).maybeSingle());
      return { at: newest?.drawn_at };
    },
  });

interface LuckyDraw {
  winners: number;
  amounts: number[];
  /** The newest draw that the operator has seen. */
  newest: string | undefined;
}

/** Draws anew from every lucky ticket, and gives the number that won. */
export const luckyDraw = defineDeed("lucky-draw", (seasonId: string) => ({
  subject: seasonId,
  act: ({ winners, amounts, newest }: LuckyDraw, key) =>
    unwrap(
      supabase.rpc("run_lucky_draw", {
        p_season_id: seasonId,
        p_winners: winners,
        p_amounts: amounts,
        p_draw_id: key,
        p_newest: newest,
      }),
    ),
  // After a reload the operator has seen the very draw whose reply was lost.
  terms: ({ winners, amounts }) => ({ winners, amounts }),
}));
