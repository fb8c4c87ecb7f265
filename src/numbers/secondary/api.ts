/*
 * Reads resale listings: the list for the market, and a single listing together with its score,
 * seller number and count of recent transfers. Both queries start from selectResales, so a listing
 * that leaves the sale drops out of both, and both keys begin with NUMBERS, so that prefix reaches
 * them together.
 */
import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { unwrap } from "@/core/backend/outcome";
import { countRecentTransfers, NUMBERS, selectNumbers } from "../listings/api";
import { ON_SALE } from "../listings/rules";

const selectResales = () => selectNumbers().in("status", ON_SALE).eq("sale_type", "user_transfer");

export const resalesQuery = queryOptions({
  queryKey: [NUMBERS, "resales"],
  // Rows without a listing time come last, so they are the first to fall outside the limit of 500.
  queryFn: () =>
    unwrap(selectResales().order("listed_at", { ascending: false, nullsFirst: false }).limit(500)),
});

/** Null for a listing that is sold, withdrawn or unknown. */
async function fetchResale(listingId: string) {
  // The id comes from the URL and may be any text; one that is no GUID is answered without a
  // request.
  if (!z.guid().safeParse(listingId).success) return null;
  const found = await unwrap(selectResales().select("*, seller_number").eq("id", listingId).maybeSingle());
  if (!found) return null;

  const { seller_number: sellerNumber, ...row } = found;
  const transfers = await countRecentTransfers(row.zumi_number);
  // A cache that is missing or has another shape gives undefined here instead of an error.
  const score = z.object({ score: z.number() }).safeParse(row.valuation_cache).data?.score;
  return { row, score, transfers, sellerNumber };
}

export type Resale = NonNullable<Awaited<ReturnType<typeof fetchResale>>>;

export const resaleQuery = (listingId: string) =>
  queryOptions({ queryKey: [NUMBERS, "resale", listingId], queryFn: () => fetchResale(listingId) });
