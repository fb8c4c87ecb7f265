import { formatQuon } from "./quon";

/** Half up, also where the binary form of the amount lies a hair below the half. */
export const roundToCents = (amount: number) => Math.round(Number((amount * 100).toFixed(4))) / 100;

const USD_FORMS = {
  /** $1,234.5 */
  price: (amount: number) => formatQuon(roundToCents(amount), "total"),
  /** $1,234.50 */
  cents: (amount: number) => formatQuon(roundToCents(amount)),
  /** $1,234.50, and never more than there is. A difference may lie a hair below the true sum, which would cost a cent. */
  balance: (amount: number) => formatQuon(Number(amount.toFixed(4))),
};

export function formatUsd(amount: number, form: keyof typeof USD_FORMS = "price"): string {
  return `$${USD_FORMS[form](amount)}`;
}
