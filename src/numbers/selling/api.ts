import { queryOptions, skipToken } from "@tanstack/react-query";
import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import { countRecentTransfers, NUMBERS } from "../listings/api";

const valuationSchema = z.object({
  score: z.number(),
  price_range: z.object({ low: z.number(), high: z.number() }),
  recommended_price_usd: z.number(),
});

export const valuationQuery = (number: string) =>
  queryOptions({
    queryKey: ["number-valuation", number],
    queryFn: () => unwrap(callApi("number-valuation", { number }, { schema: valuationSchema })),
  });

export const recentTransfersQuery = (number: string) =>
  queryOptions({ queryKey: [NUMBERS, "transfers", number], queryFn: () => countRecentTransfers(number) });

const listQuoteSchema = z.object({
  base_price_usd: z.number(),
  fee_pct: z.number(),
  fee_amount_usd: z.number(),
  seller_net_usd: z.number(),
});

export type ListQuote = z.infer<typeof listQuoteSchema>;

export function listQuoteQuery(zumi_number: string, price_usd: number | null) {
  const request = { intent: "list", zumi_number, price_usd, pay_method: "USD" };
  return queryOptions({
    queryKey: ["number-quote", request],
    queryFn: price_usd
      ? () => unwrap(callApi("marketplace-quote", request, { schema: listQuoteSchema }))
      : skipToken,
  });
}

export const listForSale = (zumi_number: string, price_usd: number) =>
  unwrap(callApi("rodeve-list-for-sale", { zumi_number, price_usd }));

export const unlistNumber = (listing_id: string) => unwrap(callApi("rodeve-unlist", { listing_id }));
