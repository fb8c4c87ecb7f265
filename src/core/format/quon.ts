const grouped = (maximumFractionDigits: number, options: Intl.NumberFormatOptions = {}) => {
  const form = { maximumFractionDigits, ...options };
  return (amount: number) => amount.toLocaleString(undefined, form);
};

const QUON_FORMS = {
  /** 1,234.50, and never more than there is: whoever reads 10.00 can send 10. */
  balance: grouped(2, { minimumFractionDigits: 2, roundingMode: "trunc" }),
  /** 1,234.5000, the ledger's full precision. */
  exact: grouped(4, { minimumFractionDigits: 4 }),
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
