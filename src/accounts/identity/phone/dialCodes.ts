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

/**
 * The number with its dial code. People type the zero that they dial at home, with which no number of these countries
 * begins, or paste the whole number, before which a phone book may put an invisible sign.
 */
export function fullNumberOf(dialCode: string, typed: string): string {
  const number = withoutPunctuation(typed);
  const digits = digitsOf(number);
  return /^\D*\+/.test(number) ? `+${digits}` : dialCode + digits.replace(/^0+/, "");
}
