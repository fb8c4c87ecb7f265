import { fullNumberOf, homeOf } from "@/accounts/identity/phone/dialCodes";
import { readContactNumbers } from "@/platform/native/contacts";
import { sha256Hex } from "@/platform/text/hex";
import { digitsOf, withoutPunctuation } from "../../../supabase/functions/_shared/catalogues/plainDigits";
import { matchContacts, type Person, readOwnPhone } from "./api";

/** Anything shorter is a service's short code. */
const FEWEST_DIGITS = 7;

/**
 * As it stands there, and as it is dialled from abroad: people note the numbers of their own country without its code,
 * and others with two zeros for the plus.
 */
function readingsOf(number: string, dialCode: string | undefined): Set<string> {
  const written = withoutPunctuation(number);
  const readings = [written, dialCode ? fullNumberOf(dialCode, written) : written];
  return new Set(readings.map(digitsOf).filter((digits) => digits.length >= FEWEST_DIGITS));
}

/**
 * The users in the phone's address book, under the names that they have there; null if it holds no number.
 * Only hashes leave the device.
 */
export async function scanContacts(userId: string | null): Promise<Person[] | null> {
  const dialCode = homeOf(userId && (await readOwnPhone(userId)))?.code;
  const nameOfHash = new Map<string, string>();
  for (const { name, number } of await readContactNumbers()) {
    for (const digits of readingsOf(number, dialCode)) {
      const hash = await sha256Hex(digits);
      if (!nameOfHash.has(hash)) nameOfHash.set(hash, name);
    }
  }
  if (nameOfHash.size === 0) return null;

  const matches = await matchContacts([...nameOfHash.keys()]);
  return matches.map((match) => ({
    ...match,
    display_name: nameOfHash.get(match.phone_hash) || match.display_name,
  }));
}
