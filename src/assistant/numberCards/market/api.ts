/*
 * Holds the calls to the backend for getting a number through the assistant. A quote is read as a
 * query and checked against a schema; an offer to a holder is sent as a deed, which carries an
 * idempotency key along with the order.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { readOnlyWhenAsked } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";

const quoteSchema = z.object({
  tier: z.number(),
  score: z.number(),
  price_quon: z.number(),
  price_usd: z.number(),
  quon_marketplace_discount: z.number(),
  ai_wallet_balance: z.number(),
  can_ai_pay: z.boolean(),
});

export type AssistantQuote = z.infer<typeof quoteSchema>;

/**
 * The number is part of the key, so each number has its own quote. With gcTime at 0, a quote is
 * dropped from the cache as soon as nothing uses it.
 */
export const assistantQuoteQuery = (zumi_number: string) =>
  queryOptions({
    queryKey: ["number-quote", "assistant", zumi_number],
    queryFn: () => callMoneyAction("myai-purchase-number", { zumi_number }, quoteSchema),
    gcTime: 0,
    ...readOnlyWhenAsked,
  });

const numberRequest = defineDeed("number-request", () => ({
  // The key arrives as a separate argument, so callers of requestPurchase supply nothing but the
  // order itself.
  act: (order: { zumi_number: string; proposed_price_usd: number; message: string }, idempotency_key) =>
    callMoneyAction("number-purchase-request", { action: "create", ...order, idempotency_key }),
}));

export const requestPurchase = (zumi_number: string, proposed_price_usd: number, message: string) =>
  performDeed(numberRequest(), { zumi_number, proposed_price_usd, message });
