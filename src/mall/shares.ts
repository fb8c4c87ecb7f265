import { formatQuon } from "@/core/format/quon";

// What screens show of a share before anything is paid, by the percentage that `useShares` gives.

/** Whole ten-thousandths of a Quon, as the ledger keeps them: in floating point, 9 × 0.6 falls short of 5.4. */
const UNITS = 10_000;
const toUnits = (quon: number) => Math.round(quon * UNITS);

const PERCENT_LEFT_BY_APPLE = 70;

export const businessOf = (productType: string) =>
  productType === "digital" ? "mall_digital" : "mall_physical";

function percentOf(quon: number, percent: number, decimals: number, round = Math.floor) {
  const steps = 10 ** decimals;
  return round((toUnits(quon) * percent) / ((UNITS * 100) / steps)) / steps;
}

export const sellerAmount = (price: number, sellerPercent: number) =>
  formatQuon(percentOf(price, sellerPercent, 2, Math.round));

export const listingFigures = (price: number, creatorPercent: number) => ({
  creator: percentOf(price, creatorPercent, 1),
  creatorOnIos: percentOf(price, (creatorPercent * PERCENT_LEFT_BY_APPLE) / 100, 1),
});
