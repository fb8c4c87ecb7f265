const grouped = (maximumFractionDigits: number) => (amount: number) =>
  amount.toLocaleString(undefined, { maximumFractionDigits });

const QUON_FORMS = {
  /** 1234.50 */
  balance: (amount: number) => amount.toFixed(2),
  /** 1234.5000, the ledger's full precision. */
  exact: (amount: number) => amount.toFixed(4),
  /** 1,234.5, with no decimal lost. */
  price: grouped(4),
  /** 1,234.5, with at most two decimals. */
  total: grouped(2),
};

export type QuonForm = keyof typeof QUON_FORMS;

/** The figure alone: screens differ in where and how they write the unit. */
export function formatQuon(amount: number, form: QuonForm = "balance"): string {
  return QUON_FORMS[form](amount);
}
