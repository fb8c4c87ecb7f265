import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";

const replySchema = z.looseObject({ ok: z.boolean() });

export type TopUpReply = z.infer<typeof replySchema>;

export function transferToAI(amount: number, key: string) {
  const note = "manual topup from /home/wallet/myai";
  return callMoneyAction("myai-transfer-to-ai", { amount, note, idempotency_key: key }, replySchema);
}
