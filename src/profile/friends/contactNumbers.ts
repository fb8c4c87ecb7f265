import { digitsOf, withoutPunctuation } from "../../../supabase/functions/_shared/catalogues/plainDigits";

/** How the full numbers of each country begin. Argentina puts a 9 before its mobile ones, for those who call from abroad. */
const DIAL_CODE = /^\+(?:1|7|549|2[07]|3[0-469]|4[013-9]|5[1-8]|6[0-6]|8[1246]|9[0-58]|\d{3})/;

/** What stands before a number that is dialled at home, by dial code. Elsewhere it is a zero. */
const DIALLED_AT_HOME: Partial<Record<string, RegExp>> = {
  "+7": /^8/,
  "+36": /^06/,
  "+370": /^[08]/,
  "+375": /^80?/,
};

/** For devices whose user has no number yet. Countries that are not listed are known by their users' numbers alone. */
const TIME_ZONES = {
  "+1": /^America\/(New_York|Detroit|Chicago|Denver|Phoenix|Los_Angeles|Toronto|Vancouver)/,
  "+7": /^Europe\/Moscow/,
  "+27": /^Africa\/Johannesburg/,
  "+31": /^Europe\/Amsterdam/,
  "+33": /^Europe\/Paris/,
  "+34": /^Europe\/Madrid/,
  "+39": /^Europe\/Rome/,
  "+44": /^Europe\/London/,
  "+48": /^Europe\/Warsaw/,
  "+49": /^Europe\/Berlin/,
  "+52": /^America\/(Mexico_City|Monterrey)/,
  "+55": /^America\/Sao_Paulo/,
  "+57": /^America\/Bogota/,
  "+60": /^Asia\/Kuala_Lumpur/,
  "+61": /^Australia/,
  "+62": /^Asia\/Jakarta/,
  "+63": /^Asia\/Manila/,
  "+64": /^Pacific\/Auckland/,
  "+65": /^Asia\/Singapore/,
  "+66": /^Asia\/Bangkok/,
  "+81": /^Asia\/Tokyo/,
  "+82": /^Asia\/Seoul/,
  "+84": /^Asia\/(Ho_Chi_Minh|Saigon)/,
  "+86": /^Asia\/(Shanghai|Urumqi)/,
  "+90": /^(Europe|Asia)\/Istanbul/,
  "+91": /^Asia\/(Kolkata|Calcutta)/,
  "+852": /^Asia\/Hong_Kong/,
  "+853": /^Asia\/Macau/,
  "+886": /^Asia\/Taipei/,
  "+966": /^Asia\/Riyadh/,
  "+971": /^Asia\/Dubai/,
};

/** The dial code of the user's country. Who signed up by e-mail may have no number yet, but has a time zone. */
export const homeCode = (
  ownPhone: string | null,
  timeZone = Intl.DateTimeFormat().resolvedOptions().timeZone,
): string | undefined =>
  ownPhone
    ? DIAL_CODE.exec(ownPhone)?.[0]
    : Object.entries(TIME_ZONES).find(([, zones]) => zones.test(timeZone))?.[0];

/**
 * The digits of a phone book's number as they stand there, and as they are dialled from abroad: people note the numbers
 * of their own country without its code, and others with two zeros for the plus.
 */
export function readingsOf(number: string, dialCode: string | undefined): Set<string> {
  const written = withoutPunctuation(number);
  const digits = digitsOf(written);
  if (!dialCode || written.startsWith("+")) return new Set([digits]);
  const national = digits.replace(DIALLED_AT_HOME[dialCode] ?? /^0+/, "");
  return new Set([digits, digitsOf(dialCode) + national]);
}
