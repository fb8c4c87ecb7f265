import * as z from "zod/mini";
import type { Row } from "@/core/backend/client";

export const SHOWN_BIDS = 20;

const bidSchema = z.object({
  id: z.string(),
  bidder_label: z.string(),
  bid_amount_usd: z.number(),
  status: z.string(),
});

interface KnownAuction {
  bid_count: number;
  /** The newest first. */
  bids: z.infer<typeof bidSchema>[];
}

/** The auction after a change of its row. Null when another bid came in between, whose news was lost. */
export function withNews<Known extends KnownAuction>(
  known: Known,
  { last_bid, ...row }: Pick<Row<"number_auctions">, "bid_count" | "last_bid">,
): Known | null {
  if (row.bid_count > known.bid_count + 1) return null;
  // It was read since.
  if (row.bid_count < known.bid_count) return known;
  const last = last_bid && bidSchema.parse(last_bid);
  if (!last) return { ...known, ...row };
  const earlier = known.bids
    .filter(({ id }) => id !== last.id)
    .map((bid) => (bid.status === "active" ? { ...bid, status: "outbid" } : bid));
  return { ...known, ...row, bids: [last, ...earlier].slice(0, SHOWN_BIDS) };
}
