// A form holds what was typed; these turn it into what is stored, and back.

export const textOf = (value: string | number | null | undefined) => String(value ?? "");

const orNull = (figure: number) => (Number.isNaN(figure) ? null : figure);

export const decimalOf = (text: string) => orNull(Number.parseFloat(text));

export const wholeOf = (text: string) => orNull(Number.parseInt(text, 10));

/** A season's dates are typed in UTC, to the minute. */
export const utcMinuteOf = (instant: string | null | undefined) =>
  instant ? new Date(instant).toISOString().slice(0, 16) : "";

export const instantOf = (utcMinute: string) => (utcMinute ? `${utcMinute}Z` : null);
