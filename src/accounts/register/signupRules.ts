import { pickText } from "@/core/language/text";
import { randomHex } from "@/platform/text/hex";
import { digitsOf } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { LONGEST_PASSWORD_BYTES } from "../../../supabase/functions/_shared/catalogues/textLimits";

export type ContactKind = "email" | "phone";

export const MIN_PASSWORD_LENGTH = 6;

const TOO_LONG = {
  en: "A password holds up to 72 letters and digits, or 24 Chinese characters.",
  zh: "密码最多 72 个字母或数字，或 24 个汉字",
};

/** Why the backend would refuse a password for its length, in the reader's words, or null. */
export function explainLongPassword(password: string): string | null {
  const { length } = new TextEncoder().encode(password);
  return length > LONGEST_PASSWORD_BYTES ? pickText(TOO_LONG, "anyZh") : null;
}

export function isEmailAddress(text: string): boolean {
  return /^[^\s@]+@[^\s@]+\.[^\s@]+$/.test(text);
}

export function isContact(kind: ContactKind, text: string): boolean {
  return kind === "email" ? isEmailAddress(text) : digitsOf(text).length >= 8;
}

/** For an account whose owner types none. The ending satisfies any rule about kinds of characters. */
export function randomPassword(): string {
  return `${randomHex(10)}Aa1!`;
}

export const isRandomPassword = (password: string) => /^[0-9a-f]{20}Aa1!$/.test(password);
