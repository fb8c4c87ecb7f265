import { z } from "zod";
import { deedKey } from "../_shared/deedKey.ts";
import { publicFunction, userFunction } from "../_shared/serverFunction.ts";
import { TRADE_LIMIT, usdAmount } from "./inputs.ts";

export const listAuctions = publicFunction({
  name: "auction-list",
  whileHeld: "Only reads.",
  format: "query",
  input: z.object({ status: z.enum(["active", "pending", "ended"]).default("active") }),
  async handle({ input: { status }, sql }) {
    const selection =
      status === "ended"
        ? sql`status in ('ended', 'cancelled') order by ends_at desc`
        : sql`status = ${status} order by ends_at`;
    const rows = await sql<{ item: object }[]>`
      select to_jsonb(auction) || jsonb_build_object(
        'tier', jsonb_build_object('name_cn', name_cn, 'name_en', name_en)) as item
      from number_auctions auction join number_tiers using (tier_level)
      where ${selection} limit 200`;
    return { data: { auctions: rows.map(({ item }) => item) } };
  },
});

export const placeBid = userFunction({
  name: "auction-bid",
  input: z.object({ auction_id: z.guid(), bid_amount_usd: usdAmount, idempotency_key: deedKey }),
  rateLimit: TRADE_LIMIT,
  async handle({ input: { auction_id, bid_amount_usd, idempotency_key }, user, sql }) {
    await sql`select private.place_auction_bid(${idempotency_key}, ${user.id}, ${auction_id}, ${bid_amount_usd})`;
    return { auction_id };
  },
});
