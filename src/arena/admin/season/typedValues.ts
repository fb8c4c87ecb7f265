import { refusal } from "@/core/backend/outcome";

// A form holds what was typed; these turn it into what is stored, and back. What the browser cannot read is not saved.

export const textOf = (value: string | number | null | undefined) => String(value ?? "");

export const decimalOf = (text: string) => (text ? Number(text) : null);

/** An amount of money. A tenth of a cent would be stored as 0, which takes what it is the price of off sale. */
export function amountOf(text: string) {
  const amount = decimalOf(text);
  if (amount !== null && amount !== Number(amount.toFixed(2))) throw refusal("not_in_cents");
  return amount;
}

export function wholeOf(text: string) {
  const figure = decimalOf(text);
  return figure && Math.trunc(figure);
}

/** A season's dates are typed in UTC, to the minute. */
export const utcMinuteOf = (instant: string | null | undefined) =>
  instant ? new Date(instant).toISOString().slice(0, 16) : "";

export const instantOf = (utcMinute: string) => (utcMinute ? `${utcMinute}Z` : null);
