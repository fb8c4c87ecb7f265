import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { unwrap } from "@/core/backend/outcome";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import { countRecentTransfers, NUMBERS } from "../listings/api";

export const valuationQuery = (number: string) =>
  queryOptions({
    queryKey: ["number-valuation", number],
    queryFn: () => unwrap(callApi("number-valuation", { number })),
  });

export const recentTransfersQuery = (number: string) =>
  queryOptions({ queryKey: [NUMBERS, "transfers", number], queryFn: () => countRecentTransfers(number) });

export type ListQuote = ReplyOf<"marketplace-quote">;

export const listQuoteQuery = (zumi_number: string, price_usd: number | null) =>
  queryOptions({
    queryKey: ["number-quote", "list", zumi_number, price_usd],
    queryFn: price_usd
      ? () =>
          unwrap(callApi("marketplace-quote", { intent: "list", zumi_number, price_usd, pay_method: "USD" }))
      : skipToken,
  });

export const listForSale = (zumi_number: string, price_usd: number) =>
  unwrap(callApi("rodeve-list-for-sale", { zumi_number, price_usd }));

const unlisting = defineDeed("number-unlisting", () => ({
  act: (listing_id: string, idempotency_key) =>
    unwrap(callApi("rodeve-unlist", { listing_id, idempotency_key })),
}));

export const unlistNumber = (listingId: string) => performDeed(unlisting(), listingId);
