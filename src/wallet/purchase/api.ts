import { callApi } from "@/core/backend/callApi";
import { browserOrigin } from "@/core/settings";
import type { Quote } from "./quote";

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
