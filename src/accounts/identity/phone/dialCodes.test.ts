import { expect, test } from "vitest";
import { fullNumberOf, homeOf } from "./dialCodes";

test.each([
  ["as it is dialled at home", "0412 345 678"],
  ["with its dial code", "+61 412 345 678"],
  ["as a phone book copies it", "\u202a+61 412 345 678\u202c"],
  ["with its dial code in brackets", "(+61) 412 345 678"],
  ["with two zeros for the plus", "0061 412 345 678"],
  ["as it stands on a card", "+61 (0)412 345 678"],
])("a number %s is the same one", (_, typed) => {
  expect(fullNumberOf("+61", typed)).toBe("+61412345678");
});

test.each([
  ["+85291234567", "Australia/Perth", "HK"],
  [null, "Australia/Perth", "AU"],
  [null, "America/Mexico_City", undefined],
])("a user with the number %s, whose device is in %s, is at home in %s", (phone, timeZone, country) => {
  expect(homeOf(phone, timeZone)?.iso).toBe(country);
});
