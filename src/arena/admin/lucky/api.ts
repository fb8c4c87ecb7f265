import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export interface LuckyDraw {
  winners: number;
  amounts: number[];
}

/** Draws anew from every lucky ticket, and gives the number that won. */
export const runLuckyDraw = (seasonId: string, { winners, amounts }: LuckyDraw, key: string) =>
  unwrap(
    supabase.rpc("run_lucky_draw", {
      p_season_id: seasonId,
      p_winners: winners,
      p_amounts: amounts,
      p_draw_id: key,
    }),
  );
