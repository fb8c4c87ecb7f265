import { digitsOf, withoutPunctuation } from "../../../../supabase/functions/_shared/catalogues/plainDigits";

export const PHONE_DIAL_CODES = [
  { code: "+61", iso: "AU", flag: "🇦🇺", name: "AU" },
  { code: "+86", iso: "CN", flag: "🇨🇳", name: "CN" },
  { code: "+1", iso: "US", flag: "🇺🇸", name: "US" },
  { code: "+44", iso: "GB", flag: "🇬🇧", name: "GB" },
  { code: "+81", iso: "JP", flag: "🇯🇵", name: "JP" },
  { code: "+82", iso: "KR", flag: "🇰🇷", name: "KR" },
  { code: "+65", iso: "SG", flag: "🇸🇬", name: "SG" },
  { code: "+852", iso: "HK", flag: "🇭🇰", name: "HK" },
] as const;

type DialCode = (typeof PHONE_DIAL_CODES)[number];

/** The country of a full number, if it is one of these. */
export const countryOf = (fullNumber: string): DialCode | undefined =>
  PHONE_DIAL_CODES.find(({ code }) => fullNumber.startsWith(code));

/**
 * The number with its dial code. People type the zero that they dial at home, with which no number of these countries
 * begins, or the whole number, also without its plus: no mobile number begins with the code of its own country.
 */
export function fullNumberOf(dialCode: string, typed: string): string {
  const number = withoutPunctuation(typed);
  const digits = digitsOf(number);
  if (/^\D*\+/.test(number)) return `+${digits}`;
  const withoutCode = digits.replace(new RegExp(`^${dialCode.slice(1)}(?=\\d{8})`), "");
  return dialCode + withoutCode.replace(/^0+/, "");
}

/**
 * Whether the dial code was overlooked. It is Australia's until another is chosen, and a text to any but that country's
 * mobile numbers reaches nobody. A number of fewer than eight digits is none of another of these countries either.
 */
export const lacksDialCode = (fullNumber: string) => /^\+61(?![45]\d{8}$)\d{8}/.test(fullNumber);
