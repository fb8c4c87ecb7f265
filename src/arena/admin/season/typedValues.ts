import { BackendError } from "@/core/backend/outcome";

// A form holds what was typed; these turn it into what is stored, and back.

export const textOf = (value: string | number | null | undefined) => String(value ?? "");

const orNull = (figure: number) => (Number.isNaN(figure) ? null : figure);

export const decimalOf = (text: string) => orNull(Number.parseFloat(text));

/** An amount of money. A tenth of a cent would be stored as 0, which takes what it is the price of off sale. */
export function amountOf(text: string) {
  const amount = decimalOf(text);
  if (amount !== null && amount !== Number(amount.toFixed(2))) throw mistake("not_in_cents");
  return amount;
}

/** What keeps a form from being stored. The words stand in `saveRefusals`. */
export const mistake = (code: string) => new BackendError({ code, message: code });

export const wholeOf = (text: string) => orNull(Number.parseInt(text, 10));

/** A season's dates are typed in UTC, to the minute. */
export const utcMinuteOf = (instant: string | null | undefined) =>
  instant ? new Date(instant).toISOString().slice(0, 16) : "";

export const instantOf = (utcMinute: string) => (utcMinute ? `${utcMinute}Z` : null);
