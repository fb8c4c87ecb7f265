/*
 * Searches four pools of existing numbers at once and merges the answers into one ranked list. If
 * they hold nothing and the query is a complete number, it asks whether that number can be issued
 * new, and the answer becomes the single hit. So a query succeeds with hits from the pools, one
 * verdict on a new number, or an empty list.
 */
import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { BackendError } from "@/core/backend/outcome";
import { isZumiNumber } from "@/core/identity/zumiNumber";
import { fetchFirstHandQuote } from "@/numbers/listings/api";
import { ON_SALE } from "@/numbers/listings/rules";
import { searchTexts as texts } from "../texts";
import { type Conditions, numberPatterns } from "./conditions";
import { type Hit, rankHits } from "./hits";

/**
 * Applied by narrowed to each pool read through it. The numbers held by others come from a
 * database function and do not pass through it.
 */
const ROWS_PER_POOL = 10;

/** Why a number is sold by auction only. */
const AUCTIONED = ["tier_requires_auction", "in_reserved_pool", "in_auction"];

/**
 * Written in PostgREST's filter syntax, because the two kinds of stock are alternatives within one
 * `or`. The array of statuses turns into a comma-separated list when it is put into the string.
 */
const DIRECT_SALE = `and(status.in.(${ON_SALE}),sale_type.in.(direct,platform,fixed))`;
/** What the market page sells from the pool. Grade S is kept for auctions. */
const PRICED_STOCK = "and(status.eq.IN_POOL,is_reserved.is.true,price.gt.0,premium_level.neq.S)";

/**
 * The part of a query builder that narrowed needs. Each call returns the same type again, so one
 * function can narrow reads of different tables.
 */
interface Filterable<Read> {
  filter(column: string, operator: string, value: unknown): Read;
  limit(count: number): Read;
}

/** Without a `priceColumn`, the conditions on the price are left out. */
function narrowed<Read extends Filterable<Read>>(
  read: Read,
  conditions: Conditions,
  priceColumn?: string,
): Read {
  // Each entry is a column, an operator and a value. Patterns are separate entries, so prefix,
  // suffix and query must all match.
  const filters = [
    ...numberPatterns(conditions).map((pattern) => ["zumi_number", "like", pattern] as const),
    ["tier_level", "gte", conditions.tier_level_min],
    ["tier_level", "lte", conditions.tier_level_max],
    [priceColumn, "gte", conditions.price_min],
    [priceColumn, "lte", conditions.price_max],
  ] as const;
  // An undefined bound adds no filter, whereas a bound of 0 does, because the test is against
  // undefined and not for truth.
  return filters
    .reduce(
      (narrower, [column, operator, value]) =>
        column && value !== undefined ? narrower.filter(column, operator, value) : narrower,
      read,
    )
    .limit(ROWS_PER_POOL);
}

async function searchPools(conditions: Conditions) {
  // A function and not a shared value, so that resales and platform stock each start from a
  // builder of their own.
  const numbers = () => supabase.from("number_marketplace").select("id, zumi_number, price, tier_level");
  const resales = numbers().in("status", ON_SALE).eq("sale_type", "user_transfer");
  const auctions = supabase
    .from("number_auctions")
    .select("id, zumi_number, price:current_price_usd, tier_level");
  // Takes no price bounds, so a search with a price range still returns numbers from this pool.
  const held = supabase.rpc("numbers_held_by_others", {
    p_patterns: numberPatterns(conditions),
    p_lowest_tier: conditions.tier_level_min,
    p_highest_tier: conditions.tier_level_max,
  });

  // The tags become each hit's source. Auctions return their current price under the name `price`,
  // but the filter has to name the real column, hence the different last argument.
  const pools = [
    ["user_transfer", narrowed(resales, conditions, "price")],
    ["platform", narrowed(numbers().or(`${DIRECT_SALE},${PRICED_STOCK}`), conditions, "price")],
    [
      "auction",
      narrowed(auctions.eq("status", "active").order("current_price_usd"), conditions, "current_price_usd"),
    ],
    ["owned", held],
  ] as const;
  // Awaiting a builder is what sends it, so the four requests run side by side. Supabase reports a
  // failure in `error` instead of rejecting, which lets the other pools' rows survive.
  const replies = await Promise.all(pools.map(async ([source, read]) => ({ source, ...(await read) })));

  const found = replies.flatMap(({ source, data }) => (data ?? []).map((row): Hit => ({ ...row, source })));
  // What the other pools hold is worth showing, but "nothing was found" needs all four.
  const failure = replies.find(({ error }) => error)?.error;
  if (failure && found.length === 0) throw new BackendError(failure);
  // The digit count is applied here, to rows already fetched, and not in the database.
  return rankHits(found, conditions.digit_count);
}

/**
 * Starts from a refusal and overrides what the quote changes. The number doubles as the id, since
 * there is no row yet to take one from.
 */
async function checkFirstHand(zumi_number: string): Promise<Hit> {
  const refused: Hit = {
    id: zumi_number,
    zumi_number,
    source: "out_of_range",
    price: null,
    tier_level: null,
  };
  // A failed quote becomes null and so a hit with a note, and the card can still show the number.
  const quote = await fetchFirstHandQuote(zumi_number).catch(() => null);
  if (!quote) return { ...refused, note: texts.noValuation };

  const { allowed, reason, tier, score, price_usd, base_price_usd } = quote;
  if (allowed) {
    return {
      ...refused,
      source: "first_hand",
      price: price_usd,
      tier_level: tier,
      score,
      base_price: base_price_usd,
    };
  }
  const explained = { ...refused, note: texts.notIssued, reject_reason: reason };
  // A missing reason becomes "", which is not in the list, so the hit stays out_of_range. With
  // "in_auction" it becomes first_hand_blocked and keeps its tier.
  return AUCTIONED.includes(reason ?? "")
    ? { ...explained, source: "first_hand_blocked", tier_level: tier }
    : explained;
}

export const numberSearchQuery = (conditions: Conditions) =>
  queryOptions({
    queryKey: ["number-search", conditions],
    async queryFn() {
      const hits = await searchPools(conditions);
      return hits.length === 0 && isZumiNumber(conditions.query)
        ? [await checkFirstHand(conditions.query)]
        : hits;
    },
  });
