import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { refusal } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";
import { fetchFirstHandQuote, fetchNumberRow, NUMBERS, selectNumbers } from "../listings/api";
import { LOWEST_MARKET_NUMBER, ON_SALE, PLATFORM } from "../listings/rules";
import type { PurchaseListing } from "../purchase/api";
import { completions } from "./suggestions";

const listOnSale = () =>
  selectNumbers()
    .gte("zumi_number", LOWEST_MARKET_NUMBER)
    .in("status", ON_SALE)
    .order("created_at", { ascending: false })
    .order("id");

/** Only what is shown: the platform may stock thousands. */
const listPool = () =>
  supabase
    .from("number_marketplace")
    .select("id, zumi_number, price, premium_level, pattern_tags")
    .gte("zumi_number", LOWEST_MARKET_NUMBER)
    .match({ status: "IN_POOL", is_reserved: true })
    .order("created_at")
    .order("id");

/** Every row, since the page searches and counts them on the device. */
async function fetchMarket() {
  const [onSale, pool] = await Promise.all([readAllRows(listOnSale), readAllRows(listPool)]);
  return {
    listings: onSale.filter((row) => row.seller_id !== PLATFORM),
    // An operator's direct sale is on sale, but still the platform's stock.
    stock: [...pool, ...onSale.filter((row) => row.seller_id === PLATFORM)],
  };
}

export type Market = Awaited<ReturnType<typeof fetchMarket>>;

export const marketQuery = queryOptions({ queryKey: [NUMBERS, "market"], queryFn: fetchMarket });

const MOST_SUGGESTIONS = 6;

/** Numbers with these digits that can be issued. */
export const suggestionsQuery = (digits: string) =>
  queryOptions({
    queryKey: [NUMBERS, "suggestions", digits],
    async queryFn() {
      const numbers = completions(digits);
      const quotes = await Promise.all(numbers.map(fetchFirstHandQuote));
      return numbers.filter((_, place) => quotes[place]?.allowed).slice(0, MOST_SUGGESTIONS);
    },
  });

/** One of the platform's numbers, in stock or yet to be issued. Throws the reason why it is neither. */
export async function fetchFirstHandListing(zumi_number: string): Promise<PurchaseListing> {
  const [row, quote] = await Promise.all([fetchNumberRow(zumi_number), fetchFirstHandQuote(zumi_number)]);
  if (row && quote.reason === "in_reserved_pool") return row;
  if (quote.reason) throw refusal(quote.reason);

  const { price_usd, tier, premium_level, pattern_tags } = quote;
  return { id: null, zumi_number, price: price_usd, tier_level: tier, premium_level, pattern_tags };
}
