/*
 * Reads the newest active products for a filter and offers the same test for products already in
 * memory. Both go through `columnOf`, so the query and `passesFilter` agree on what a filter
 * means.
 */
import { queryOptions } from "@tanstack/react-query";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { mallKey } from "../queries";

export type ProductFilter = "all" | "physical" | "digital" | "my_ai_native";

export type ProductSummary = Pick<
  Row<"mall_products">,
  "id" | "title" | "cover_url" | "price_quon" | "product_type" | "digital_subtype" | "origin_type"
>;

const HOME_LIMIT = 60;

/**
 * Has to name the same columns as `ProductSummary`.
 */
export const SUMMARY_COLUMNS = "id, title, cover_url, price_quon, product_type, digital_subtype, origin_type";

/** The column that a filter other than "all" is a value of. */
const columnOf = (filter: ProductFilter) => (filter === "my_ai_native" ? "origin_type" : "product_type");

/**
 * For example, "digital" is compared with product_type, but "my_ai_native" with origin_type.
 * Status isn't checked here.
 */
export function passesFilter(product: ProductSummary, filter: ProductFilter): boolean {
  return filter === "all" || product[columnOf(filter)] === filter;
}

function listLatestProducts(filter: ProductFilter) {
  const latest = supabase
    .from("mall_products")
    .select(SUMMARY_COLUMNS)
    .eq("status", "active")
    .order("created_at", { ascending: false })
    .limit(HOME_LIMIT);
  // The database filters before it applies the limit, so a filter still gets up to 60 matches.
  return unwrap(filter === "all" ? latest : latest.eq(columnOf(filter), filter));
}

export const latestProductsQuery = (filter: ProductFilter) =>
  queryOptions({ queryKey: mallKey("latest", filter), queryFn: () => listLatestProducts(filter) });
