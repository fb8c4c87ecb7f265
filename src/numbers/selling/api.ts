import { queryOptions, skipToken } from "@tanstack/react-query";
import { callApi } from "@/core/backend/callApi";
import { failureCode } from "@/core/backend/failureCode";
import { unwrap } from "@/core/backend/outcome";
import type { ReplyOf } from "@/core/backend/serverFunctions";
import { defineDeed } from "@/core/deeds/defineDeed";
import { performDeed } from "@/core/deeds/performDeed";
import { countRecentTransfers, NUMBERS, type NumberRow } from "../listings/api";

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

/** It can be repeated, and a lost reply would leave the number on sale while its holder believes that it is not. */
export function listForSale(zumi_number: string, price_usd: number) {
  const list = () => unwrap(callApi("rodeve-list-for-sale", { zumi_number, price_usd }));
  return list().catch((error) => {
    if (failureCode(error) !== "NETWORK_ERROR") throw error;
    return list();
  });
}

/** The row outlives the listing, so the time tells one that was listed again from the one before. */
type Listing = Pick<NumberRow, "id" | "listed_at">;

const unlisting = defineDeed("number-unlisting", () => ({
  act: ({ id: listing_id }: Listing, idempotency_key) =>
    unwrap(callApi("rodeve-unlist", { listing_id, idempotency_key })),
}));

export const unlistNumber = ({ id, listed_at }: Listing) => performDeed(unlisting(), { id, listed_at });
