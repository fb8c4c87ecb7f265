const grouped =
  (maximumFractionDigits: number, minimumFractionDigits = 0) =>
  (amount: number) =>
    amount.toLocaleString(undefined, { maximumFractionDigits, minimumFractionDigits });

const QUON_FORMS = {
  /** 1,234.50 */
  balance: grouped(2, 2),
  /** 1,234.5000, the ledger's full precision. */
  exact: grouped(4, 4),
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
