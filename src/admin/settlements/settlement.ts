import type { Text } from "@/core/language/text";
import { refusals } from "./texts";

/** Units of each currency for one Quon. */
export const SETTLEMENT_RATES: Record<string, number> = { QUON: 1, RMB: 5, USD: 0.69, AUD: 1.05 };

export const SETTLEMENT_FORM_DEFAULTS = {
  role: "creator",
  currency: "QUON",
  method: "quon_internal",
  reference: "",
  note: "",
};

export type Settlement = typeof SETTLEMENT_FORM_DEFAULTS & { amount: number };

/** What was paid in a currency other than Quon; null for Quon. */
export function fiatOf({ amount, currency }: Settlement) {
  const rate = SETTLEMENT_RATES[currency];
  return currency === "QUON" || !rate ? null : { rate, amount: (amount * rate).toFixed(2) };
}

export function settlementMistake(settlement: Settlement, balance: number): Text | null {
  if (settlement.amount <= 0) return refusals.invalid_amount;
  if (settlement.amount > balance) return refusals.insufficient_balance;
  return fiatOf(settlement) && !settlement.reference.trim() ? refusals.reference_required : null;
}
