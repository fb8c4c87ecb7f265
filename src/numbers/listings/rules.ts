import { DAY_MS } from "@/core/format/durations";

/** The market shows and suggests no number below this one, compared as text. */
export const LOWEST_MARKET_NUMBER = "21100000000";

/** An approved listing is "active", which means the same. */
export const ON_SALE = ["LISTED", "active"];

export const PLATFORM = "PLATFORM";

/** A number changes hands at most `TRANSFER_CAP` times in this window. */
export const TRANSFER_WINDOW_MS = 30 * DAY_MS;
export const TRANSFER_CAP = 3;

/** Below it, a buyer needs no identity check. */
export const FIRST_TIER_WITH_KYC = 3;

export const isOnSale = ({ status }: { status: string }) => ON_SALE.includes(status);

export const isResale = (row: { status: string; sale_type: string | null }) =>
  isOnSale(row) && row.sale_type === "user_transfer";

/** Rows without a price come last in either direction. */
export function byPrice(direction: "rising" | "falling") {
  return (a: { price: number | null }, b: { price: number | null }) => {
    if (!a.price || !b.price) return Number(!a.price) - Number(!b.price);
    return direction === "rising" ? a.price - b.price : b.price - a.price;
  };
}

/** 0.05 gives "5.0". */
export const feePercent = (fraction: number) => (fraction * 100).toFixed(1);

/** The price factor 0.9 gives "10". */
export const discountPercent = (factor: number) => ((1 - factor) * 100).toFixed(0);
