import { queryOptions } from "@tanstack/react-query";
import * as z from "zod/mini";
import { fetchFunction } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { callMoneyAction } from "@/core/backend/moneyAction";
import { unwrap } from "@/core/backend/outcome";
import { queryClient, reloadQueries } from "@/core/backend/queryClient";
import { defineDeed } from "@/core/deeds/defineDeed";
import { NUMBERS, reloadNumbers } from "../listings/api";
import { SHOWN_BIDS, withNews } from "./auctionNews";

export type AuctionTab = "active" | "pending" | "ended";

const summarySchema = z.object({
  id: z.string(),
  zumi_number: z.string(),
  tier_level: z.number(),
  tier: z.object({ name_cn: z.string(), name_en: z.string() }),
  current_price_usd: z.number(),
  bid_count: z.number(),
  ends_at: z.string(),
  status: z.string(),
  initiated_by: z.string(),
});
const listSchema = z.object({ data: z.object({ auctions: z.array(summarySchema) }) });

export type AuctionSummary = z.infer<typeof summarySchema>;

export const auctionsQuery = (status: AuctionTab) =>
  queryOptions({
    queryKey: [NUMBERS, "auctions", status],
    async queryFn() {
      const reply = await unwrap(fetchFunction("auction-list", { query: { status }, allowAnonymous: true }));
      return listSchema.parse(await reply.json()).data.auctions;
    },
  });

/** In one read, so that the price and the newest bid always belong together. */
async function fetchAuction(id: string) {
  if (!z.guid().safeParse(id).success) return null;
  return unwrap(
    supabase
      .from("number_auctions")
      .select(
        "*, my_bidder_label, tier:number_tiers(name_cn, name_en, required_kyc_level), bids:number_auction_bids(id, bidder_label, bid_amount_usd, status)",
      )
      .eq("id", id)
      .order("created_at", { referencedTable: "bids", ascending: false })
      .limit(SHOWN_BIDS, { referencedTable: "bids" })
      .maybeSingle(),
  );
}

export type Auction = NonNullable<Awaited<ReturnType<typeof fetchAuction>>>;

export const auctionQuery = (id: string) =>
  queryOptions({ queryKey: [NUMBERS, "auction", id], queryFn: () => fetchAuction(id) });

/** A change of an auction's row tells all of a bid, so that a crowd that watches need not ask for it. */
export function adoptAuction(row: Row<"number_auctions">) {
  const { queryKey } = auctionQuery(row.id);
  const known = queryClient.getQueryData(queryKey);
  const news = known && withNews(known, row);
  if (news) queryClient.setQueryData(queryKey, news);
  // A read that is under way may be older than this.
  if (!news || queryClient.isFetching({ queryKey })) void reloadQueries(queryKey);
}

export const numberBid = defineDeed("bid", (auction_id: string) => ({
  subject: auction_id,
  act: (bid_amount_usd: number, idempotency_key) =>
    callMoneyAction("auction-bid", { auction_id, bid_amount_usd, idempotency_key }),
  follow: () => void reloadNumbers(),
}));
