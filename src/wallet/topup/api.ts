/*
 * Sends a top-up of the AI wallet to the money action, together with the deed's idempotency key.
 */
import { callMoneyAction } from "@/core/backend/moneyAction";
import { defineDeed } from "@/core/deeds/defineDeed";

export const aiTopUp = defineDeed("ai-top-up", () => ({
  act(amount: number, idempotency_key) {
    const note = "manual topup from /home/wallet/myai";
    return callMoneyAction("myai-transfer-to-ai", { amount, note, idempotency_key });
  },
}));
