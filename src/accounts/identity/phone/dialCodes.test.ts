/*
 * Pins down how typed phone numbers become full ones and when a dial code counts as overlooked.
 * The first two tables test fullNumberOf alone; the last two feed its result to lacksDialCode, as
 * usePhoneCheck does.
 */
import { expect, test } from "vitest";
import { fullNumberOf, lacksDialCode } from "./dialCodes";

// The third spelling is wrapped in invisible direction marks, so the plus has to be recognised
// even when it isn't the first character.
test.each([
  ["as it is dialled at home", "0412 345 678"],
  ["with its dial code", "+61 412 345 678"],
  ["as a phone book copies it", "\u202a+61 412 345 678\u202c"],
  ["with its dial code in brackets", "(+61) 412 345 678"],
  ["with two zeros for the plus", "0061 412 345 678"],
  ["as it stands on a card", "+61 (0)412 345 678"],
  ["with its dial code, but no plus", "61 412 345 678"],
])("a number %s is the same one", (_, typed) => {
  expect(fullNumberOf("+61", typed)).toBe("+61412345678");
});

// A typed plus overrules the chosen +61 in the first two rows. In the last, 8521 2345 begins with
// 852 but keeps it: only five digits follow, and eight are needed to take it for a dial code.
test.each([
  ["+61", "+49 (0)170 1234567", "+491701234567"],
  ["+61", "+225 07 01 23 45 67", "+2250701234567"],
  ["+1", "1 (415) 555-2671", "+14155552671"],
  ["+86", "138 0013 8000", "+8613800138000"],
  ["+852", "8521 2345", "+85285212345"],
])("where %s is chosen, %s is %s", (dialCode, typed, whole) => {
  expect(fullNumberOf(dialCode, typed)).toBe(whole);
});

// Under +61 the first spelling of 138 0013 8000 becomes +6113800138000, which is no Australian
// mobile number; the second brings its own plus and passes.
test.each([
  ["Chinese", "138 0013 8000", "+86 138 0013 8000"],
  ["American", "(415) 555-2671", "+1 415 555 2671"],
  ["British", "07700 900123", "+44 7700 900123"],
  ["Japanese", "090-1234-5678", "+81 90 1234 5678"],
  ["Singaporean", "8123 4567", "+65 8123 4567"],
  ["Spanish", "612 345 678", "+34 612 345 678"],
])("a %s number is not texted in Australia because its user overlooked the dial code", (_, atHome, whole) => {
  expect(lacksDialCode(fullNumberOf("+61", atHome))).toBe(true);
  expect(lacksDialCode(fullNumberOf("+61", whole))).toBe(false);
});

// 123 456 passes because fewer than eight digits follow +61.
test.each(["0412 345 678", "412345678", "+61 (0)412 345 678", "123 456"])(
  "%s is not taken for a number of another country",
  (typed) => {
    expect(lacksDialCode(fullNumberOf("+61", typed))).toBe(false);
  },
);
