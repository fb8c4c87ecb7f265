import { plainDigits, withoutZumi } from "../../../supabase/functions/_shared/catalogues/plainDigits";

export const ZUMI_NUMBER_LENGTH = 11;

/** The system account that gets all feedback. Nobody signs in to it. */
export const FEEDBACK_CENTER_NUMBER = "21150002001";

/**
 * The digits of a number as someone typed or pasted it: without "Zumi", spaces and invisible signs, and as the database has
 * them.
 */
export function normalizeCallNumber(text: string): string {
  return withoutZumi(plainDigits(text).replace(/[\s\p{Cf}]/gu, ""));
}

/** Whether the text is a bare account number. Normalise typed input first. */
export function isZumiNumber(text: string): boolean {
  return text.length === ZUMI_NUMBER_LENGTH && /^\d+$/.test(text);
}

/** A number as screens show it. One that already carries the prefix does not get a second. */
export function formatZumiNumber(number: string): string {
  return `Zumi:${normalizeCallNumber(number)}`;
}
