import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

/** Draws anew from every lucky ticket, and gives the number that won. */
export const runLuckyDraw = (seasonId: string, winners: number, amounts: number[]) =>
  unwrap(supabase.rpc("run_lucky_draw", { p_season_id: seasonId, p_winners: winners, p_amounts: amounts }));
