import { formatQuon } from "@/core/format/quon";
import { YUAN_PER_QUON } from "@/wallet/balance/yuanRate";

// The shares that screens show. The backend's rules decide what is really paid.

/** Whole ten-thousandths of a Quon, as the ledger keeps them: in floating point, 9 × 0.6 falls short of 5.4. */
const UNITS = 10_000;
const toUnits = (quon: number) => Math.round(quon * UNITS);

const DIGITAL = { businessKey: "mall_digital", sellerPercent: 60, ecosystemPercent: 40 };
const PHYSICAL = { businessKey: "mall_physical", sellerPercent: 95, ecosystemPercent: 5 };
const PERCENT_LEFT_BY_APPLE = 70;

export const splitOf = (productType: string) => (productType === "digital" ? DIGITAL : PHYSICAL);

function percentOf(quon: number, percent: number, decimals: number, round = Math.floor) {
  const steps = 10 ** decimals;
  return round((toUnits(quon) * percent) / ((UNITS * 100) / steps)) / steps;
}

export function sellerAmount(price: number, productType: string): string {
  return formatQuon(percentOf(price, splitOf(productType).sellerPercent, 2, Math.round));
}

export function listingFigures(price: number) {
  return {
    yuan: percentOf(price, YUAN_PER_QUON * 100, 1, Math.round).toFixed(1),
    creator: percentOf(price, DIGITAL.sellerPercent, 1),
    creatorOnIos: percentOf(price, (DIGITAL.sellerPercent * PERCENT_LEFT_BY_APPLE) / 100, 1),
  };
}

export function salesFigures(totals: number[]) {
  const gross = totals.reduce((sum, total) => sum + toUnits(total), 0) / UNITS;
  return { gross, net: percentOf(gross, DIGITAL.sellerPercent, 2) };
}
