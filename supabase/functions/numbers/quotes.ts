import { z } from "zod";
import { publicFunction } from "../_shared/serverFunction.ts";
import { listPrice, numberOfListing, zumiNumber } from "./inputs.ts";

type Value = { score: number; tier: number; grade: string; tags: string[]; price_usd: number };
/** The composite type `private.number_price`. */
type Price = Record<
  | "base_price_usd"
  | "fee_pct"
  | "fee_amount_usd"
  | "buyer_total_usd"
  | "holding_fee_usd"
  | "seller_net_usd"
  | "quon_marketplace_discount"
  | "quon_per_usd"
  | "price_quon",
  number
>;

const QUOTE_LIMIT = { calls: 240, seconds: 60 };

/** Apple's rules admit only Quon in the iOS app. An iPad's web view calls itself a Macintosh. */
export const blocksUsd = ({ headers }: Request) =>
  headers.get("x-platform-source") === "app" && /iPhone|iPad|Macintosh/.test(headers.get("user-agent") ?? "");

export const valueNumber = publicFunction({
  name: "number-valuation",
  whileHeld: "Only reads.",
  input: z.object({ number: zumiNumber }),
  rateLimit: QUOTE_LIMIT,
  async handle({ input, sql }) {
    const [{ value }] = await sql<[{ value: Value }]>`
      select to_jsonb(private.value_number(${input.number})) as value`;
    const { score, tier, tags, price_usd } = value;
    return {
      score,
      tier,
      pattern_tags: tags,
      recommended_price_usd: price_usd,
      price_range: { low: Math.round(price_usd * 0.8), high: Math.round(price_usd * 1.2) },
    };
  },
});

/** The reply has the amounts of both ways to pay. */
const quoted = z.object({ pay_method: z.enum(["USD", "Quon"]).optional() });

export const quoteNumber = publicFunction({
  name: "marketplace-quote",
  whileHeld: "Only reads.",
  input: z.discriminatedUnion("intent", [
    quoted.extend({ intent: z.literal("list"), zumi_number: zumiNumber, price_usd: listPrice }),
    quoted.extend({ intent: z.literal("first_hand"), zumi_number: zumiNumber }),
    quoted.extend({
      intent: z.enum(["buy", "transfer"]),
      listing_id: z.guid(),
      zumi_number: z.string().optional(),
    }),
  ]),
  rateLimit: QUOTE_LIMIT,
  async handle({ input, sql, request, user }) {
    const number = "listing_id" in input ? await numberOfListing(sql, input.listing_id) : input.zumi_number;
    if (input.intent === "list" && user)
      await sql`select private.lock_sellable_number(${user.id}, ${number})`;
    const pricing =
      input.intent === "list"
        ? sql`private.price_number(${input.price_usd}, (private.value_number(${number})).tier, ${number})`
        : sql`(private.offer_of_number(${number}, ${input.intent === "first_hand"}, ${user?.id ?? null})).price`;
    const [{ price }] = await sql<[{ price: Price }]>`select to_jsonb(${pricing}) as price`;

    const ios_usd_blocked = blocksUsd(request);
    const inUsd = { method: "USD" as const, amount: price.buyer_total_usd };
    const inQuon = { method: "Quon" as const, amount: price.price_quon };
    return { ...price, ios_usd_blocked, payment_options: ios_usd_blocked ? [inQuon] : [inUsd, inQuon] };
  },
});
