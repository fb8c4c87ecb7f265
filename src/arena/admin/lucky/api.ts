import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { createPaymentKeys } from "@/wallet/payment/paymentKeys";

/** Kept for the whole app: after a lost reply the next press asks for that same draw, and names nobody twice. */
const withKey = createPaymentKeys();

/** Draws anew from every lucky ticket, and gives the number that won. */
export function runLuckyDraw(seasonId: string, winners: number, amounts: number[]) {
  const draw = { p_season_id: seasonId, p_winners: winners, p_amounts: amounts };
  return withKey(draw, (key) => unwrap(supabase.rpc("run_lucky_draw", { ...draw, p_draw_id: key })));
}
