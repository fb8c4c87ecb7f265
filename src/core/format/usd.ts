import { formatQuon } from "./quon";

const USD_FORMS = {
  /** $1,234.5 */
  price: "total",
  /** $1,234.50 */
  cents: "balance",
} as const;

/** Half up, also where the binary form of the amount lies a hair below the half. */
export const roundToCents = (amount: number) => Math.round(Number((amount * 100).toFixed(4))) / 100;

export function formatUsd(amount: number, form: keyof typeof USD_FORMS = "price"): string {
  return `$${formatQuon(roundToCents(amount), USD_FORMS[form])}`;
}
