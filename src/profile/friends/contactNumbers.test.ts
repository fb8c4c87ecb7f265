/*
 * Checks the way from the user's own number or time zone to a dial code, and on to the digits of a
 * contact.
 */
import { expect, test } from "vitest";
import { homeCode, readingsOf } from "./contactNumbers";

// Where an own number is given, the time zone names another country, which shows that the number
// prevails. Lima is not among the known zones, so its digits stay as written.
test.each([
  ["+886912345678", "Australia/Perth", "0987-654-321", "886987654321"],
  ["+491701234567", "Europe/London", "0049 151 12345678", "4915112345678"],
  // It begins like the country's code.
  ["+919876543210", "Asia/Dubai", "91234 56789", "919123456789"],
  ["+79161234567", "Asia/Dubai", "8 (926) 123-45-67", "79261234567"],
  ["+5491123456789", "Asia/Dubai", "011 4567-8901", "5491145678901"],
  ["+36201234567", "Asia/Dubai", "06 30 123 4567", "36301234567"],
  ["+375291234567", "Asia/Dubai", "8 (033) 123-45-67", "375331234567"],
  ["+85291234567", "Asia/Taipei", "8521 2345", "85285212345"],
  [null, "Australia/Perth", "0412 345 678", "61412345678"],
  [null, "America/Lima", "912 345 678", "912345678"],
])("the contacts of %s, whose device is in %s, have %s for %s", (phone, timeZone, written, digits) => {
  // The set may hold more than the expected reading: "0412 345 678" in Perth gives "0412345678" as
  // well as "61412345678".
  expect([...readingsOf(written, homeCode(phone, timeZone))]).toContain(digits);
});
