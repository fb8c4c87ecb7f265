const MAX_LENGTH = 12;

/** A full display ignores further keys. */
export function appendKey(entered: string, digit: string): string {
  return entered.length < MAX_LENGTH ? entered + digit : entered;
}

/** The number to call. The first star is the "Call My AI" key, and no part of it. */
export function dialedNumber(entered: string): string {
  return entered.replace("*", "").replace(/\s/g, "");
}

export function formatDialedNumber(entered: string): string {
  const number = dialedNumber(entered);
  return `${number.slice(0, 5)} ${number.slice(5)}`.trim();
}
