const USD_FORMS = {
  /** $1,234.5 */
  price: (amount: number) => amount.toLocaleString(undefined, { maximumFractionDigits: 2 }),
  /** $1234.50 */
  cents: (amount: number) => amount.toFixed(2),
};

/** Half up, also where the binary form of the amount lies a hair below the half. */
export const roundToCents = (amount: number) => Math.round(Number((amount * 100).toFixed(4))) / 100;

export function formatUsd(amount: number, form: keyof typeof USD_FORMS = "price"): string {
  return `$${USD_FORMS[form](roundToCents(amount))}`;
}
