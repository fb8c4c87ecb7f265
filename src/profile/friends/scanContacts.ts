import { readContactNumbers } from "@/platform/native/contacts";
import { sha256Hex } from "@/platform/text/hex";
import { matchContacts, type Person, readOwnPhone } from "./api";
import { homeCode, readingsOf } from "./contactNumbers";

/** Anything shorter is a service's short code. */
const FEWEST_DIGITS = 7;

/**
 * The users in the phone's address book, under the names that they have there; null if it holds no number.
 * Only hashes leave the device.
 */
export async function scanContacts(userId: string | null): Promise<Person[] | null> {
  const dialCode = homeCode(userId && (await readOwnPhone(userId)));
  const nameOfHash = new Map<string, string>();
  for (const { name, number } of await readContactNumbers()) {
    for (const digits of readingsOf(number, dialCode)) {
      if (digits.length < FEWEST_DIGITS) continue;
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
