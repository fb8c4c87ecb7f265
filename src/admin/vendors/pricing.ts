/*
 * Holds the price arithmetic for vendors, its formatting and the check that a draft has to pass
 * before it can be saved. Markups and differences are fractions throughout, 0.25 for 25 percent,
 * and turn into percentages only when formatted.
 */
import type { Text } from "@/core/language/text";
import { formatPercent } from "../panelKit/display/figures";
import type { Vendor } from "./api";
import { texts } from "./texts";

const HIGHEST_MARKUP = 5;

/**
 * Prices that may be left empty. The check counts null as 0, so an empty one passes.
 */
const OPTIONAL_AMOUNTS = [
  "retail_price_self_usd",
  "retail_price_others_min_usd",
  "retail_price_others_max_usd",
  "auto_downgrade_threshold_usd",
] as const;

/**
 * The markup comes on top of the cost: 0.01 at a markup of 0.25 gives 0.0125.
 */
export const ourPrice = (vendor: Vendor) => vendor.cost_amount_usd * (1 + vendor.platform_markup_percent);

/**
 * Six decimals keep prices far below a cent readable, so 0.0125 becomes $0.012500.
 */
export const formatUnitPrice = (usd: number) => `$${usd.toFixed(6)}`;

/** By what fraction a price lies above a base. Null without a base to compare with. */
export const differenceFrom = (base: number | null, price: number) =>
  base !== null && base > 0 ? (price - base) / base : null;

export const formatDifference = (difference: number, decimals: number) =>
  `${difference > 0 ? "+" : ""}${formatPercent(difference, decimals)}`;

/**
 * Reports the first mistake only, in the order of the checks, and null when there is none. The
 * limits themselves pass: a markup of 0 or 5 is accepted, and so is a cost of 0.
 */
export function vendorMistake(vendor: Vendor): Text | null {
  if (!vendor.vendor_key.trim()) return texts.keyRequired;
  if (!vendor.vendor_name.trim()) return texts.nameRequired;
  if (vendor.cost_amount_usd < 0) return texts.negativeCost;
  if (vendor.platform_markup_percent < 0 || vendor.platform_markup_percent > HIGHEST_MARKUP)
    return texts.markupRange;
  const negative = OPTIONAL_AMOUNTS.find((field) => (vendor[field] ?? 0) < 0);
  return negative ? texts.negative(negative) : null;
}
