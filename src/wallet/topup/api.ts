import { callMoneyAction } from "@/core/backend/moneyAction";
import type { ReplyOf } from "@/core/backend/serverFunctions";

export type TopUpReply = ReplyOf<"myai-transfer-to-ai">;

export function transferToAI(amount: number, key: string) {
  const note = "manual topup from /home/wallet/myai";
  return callMoneyAction("myai-transfer-to-ai", { amount, note, idempotency_key: key });
}
