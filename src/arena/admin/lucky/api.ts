import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { defineDeed } from "@/core/deeds/defineDeed";

interface LuckyDraw {
  winners: number;
  amounts: number[];
}

/** Draws anew from every lucky ticket, and gives the number that won. */
export const luckyDraw = defineDeed("lucky-draw", (seasonId: string) => ({
  subject: seasonId,
  act: ({ winners, amounts }: LuckyDraw, key) =>
    unwrap(
      supabase.rpc("run_lucky_draw", {
        p_season_id: seasonId,
        p_winners: winners,
        p_amounts: amounts,
        p_draw_id: key,
      }),
    ),
}));
