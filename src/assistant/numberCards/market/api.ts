import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";
import type { ReplyOf } from "@/core/backend/serverFunctions";

const quoteSchema = z.object({
  tier: z.number(),
  score: z.number(),
  price_quon: z.number(),
  price_usd: z.number(),
  ai_wallet_balance: z.number(),
  can_ai_pay: z.boolean(),
});

export type AssistantQuote = z.infer<typeof quoteSchema>;

export const assistantQuoteQuery = (zumi_number: string) =>
  queryOptions({
    queryKey: ["number-quote", "assistant", zumi_number],
    queryFn: () => callMoneyAction("myai-purchase-number", { zumi_number }, quoteSchema),
    gcTime: 0,
    refetchOnReconnect: false,
  });

export type Declined = Extract<ReplyOf<"myai-purchase-number">, { action: string }>;

/** Gives null when My AI has paid, and otherwise why the main wallet must. */
export async function buyWithAIWallet(zumi_number: string, expected_total: number, idempotency_key: string) {
  const request = { zumi_number, confirm: true, expected_total, idempotency_key };
  const reply = await callMoneyAction("myai-purchase-number", request);
  return "action" in reply ? reply : null;
}

export const requestPurchase = (zumi_number: string, proposed_price_usd: number, message: string) =>
  callMoneyAction("number-purchase-request", { action: "create", zumi_number, proposed_price_usd, message });
