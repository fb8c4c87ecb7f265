import { callMoneyAction } from "@/core/backend/moneyAction";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";

export type TopUpReply = ReplyOf<"myai-transfer-to-ai">;

export const aiTopUp = defineDeed("ai-top-up", () => ({
  act(amount: number, idempotency_key) {
    const note = "manual topup from /home/wallet/myai";
    return callMoneyAction("myai-transfer-to-ai", { amount, note, idempotency_key });
  },
}));
