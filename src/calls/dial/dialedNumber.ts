import { ZUMI_NUMBER_LENGTH } from "@/core/identity/zumiNumber";
import { plainDigits } from "../../../supabase/functions/_shared/catalogues/plainDigits";

const MAX_LENGTH = ZUMI_NUMBER_LENGTH + 1;

/** A full display ignores further keys. */
export function appendKey(entered: string, digit: string): string {
  return entered.length < MAX_LENGTH ? entered + digit : entered;
}

/** What a typed or pasted text leaves on the display. */
export function keysIn(text: string): string {
  return plainDigits(text)
    .replace(/[^\d*#]/g, "")
    .slice(0, MAX_LENGTH);
}

/** The phone's pad takes a number's digits and then, to reach an assistant, one star. */
export function appendNumberKey(entered: string, key: string): string {
  if (entered.includes("*")) return entered;
  const fits = key === "*" ? entered !== "" : /^\d$/.test(key) && entered.length < ZUMI_NUMBER_LENGTH;
  return fits ? entered + key : entered;
}

/** The number to call. The first star is the "Call My AI" key, and no part of it. */
export function dialedNumber(entered: string): string {
  return entered.replace("*", "").replace(/\s/g, "");
}

export function formatDialedNumber(entered: string): string {
  const number = dialedNumber(entered);
  return `${number.slice(0, 5)} ${number.slice(5)}`.trim();
}
