import { queryOptions } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { browserOrigin } from "@/core/settings";
import type { Quote } from "./quote";

async function readQuonBalance(userId: string): Promise<number> {
  const wallet = await unwrap(
    supabase.from("quon_wallets").select("quon_balance").eq("user_id", userId).maybeSingle(),
  );
  return Number(wallet?.quon_balance ?? 0);
}

export const quonBalanceQuery = (userId: string) =>
  queryOptions({
    queryKey: ["quon-balance", userId],
    queryFn: () => readQuonBalance(userId),
    gcTime: 0,
    // The phone app's user pays in the browser and comes back to this page, which must not look unpaid.
    refetchOnWindowFocus: true,
  });

/** `total` is in yuan, and refused if it no longer buys the quantity. */
export async function createCheckoutSession({ total, quantity }: Pick<Quote, "total" | "quantity">) {
  return callApi("payment-create-session", {
    currency: "CNY",
    amount: total,
    quon_amount: quantity,
    success_url: `${browserOrigin()}/home/profile?recharge=success`,
    cancel_url: `${browserOrigin()}/home/wallet/quon-recharge?recharge=cancel`,
    acknowledge_no_refund: true,
  });
}

/** Without a session id the server takes the user's newest order. */
export function confirmCheckoutSession(sessionId: string | null) {
  return callApi("payment-confirm-session", sessionId ? { session_id: sessionId } : {});
}
