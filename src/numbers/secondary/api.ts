import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { countRecentTransfers, NUMBERS, selectNumbers } from "../listings/api";
import { ON_SALE } from "../listings/rules";

const selectResales = () => selectNumbers().in("status", ON_SALE).eq("sale_type", "user_transfer");

export const resalesQuery = queryOptions({
  queryKey: [NUMBERS, "resales"],
  queryFn: () =>
    unwrap(selectResales().order("listed_at", { ascending: false, nullsFirst: false }).limit(500)),
});

/** Null for a listing that is sold, withdrawn or unknown. */
async function fetchResale(listingId: string) {
  if (!z.guid().safeParse(listingId).success) return null;
  const row = await unwrap(selectResales().eq("id", listingId).maybeSingle());
  if (!row) return null;

  const [seller, transfers] = await Promise.all([
    supabase.from("users").select("zumi_number").eq("user_id", row.seller_id).maybeSingle(),
    countRecentTransfers(row.zumi_number),
  ]);
  const score = z.object({ score: z.number() }).safeParse(row.valuation_cache).data?.score;
  return { row, score, transfers, sellerNumber: seller.data?.zumi_number };
}

export type Resale = NonNullable<Awaited<ReturnType<typeof fetchResale>>>;

export const resaleQuery = (listingId: string) =>
  queryOptions({ queryKey: [NUMBERS, "resale", listingId], queryFn: () => fetchResale(listingId) });
