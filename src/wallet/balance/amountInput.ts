/** What a field for whole amounts keeps of the typed text: digits, without leading zeros. */
export function keepWholeNumber(typed: string): string {
  return typed.replace(/\D/g, "").replace(/^0+(?=\d)/, "");
}

/** The amount in a field; 0 when it does not read as a number. */
export function readAmount(text: string): number {
  const amount = Number(text);
  return Number.isFinite(amount) ? amount : 0;
}
