import { refusal } from "@/core/backend/outcome";

// A form holds what was typed; these turn it into what is stored, and back.

export const textOf = (value: string | number | null | undefined) => String(value ?? "");

/** What the browser cannot read: half a date, or "2,50" where it expects a point. It gives such a field as empty. */
export const UNREADABLE = "\0";

/** Lets an input tell what it cannot read from nothing, which would be stored, and take a price off sale. */
export function typedInto(value: string, onValueChange: (value: string) => void) {
  // An input says nothing when the rest of such a text is deleted, so it is read again as it is left.
  function read({ target }: { target: HTMLInputElement }) {
    const typed = target.validity.badInput ? UNREADABLE : target.value;
    if (typed !== value) onValueChange(typed);
  }
  return { value: value === UNREADABLE ? "" : value, onChange: read, onBlur: read };
}

export function decimalOf(text: string) {
  const figure = Number.parseFloat(text);
  if (Number.isFinite(figure)) return figure;
  if (text) throw refusal("unreadable");
  return null;
}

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

export function instantOf(utcMinute: string) {
  if (utcMinute === UNREADABLE) throw refusal("unreadable");
  return utcMinute ? `${utcMinute}Z` : null;
}
