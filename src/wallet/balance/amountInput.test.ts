/*
 * A comma counts as the decimal mark, unless a point follows it, as in "1,250.50".
 */
import { expect, test } from "vitest";
import { keepDecimalNumber } from "./amountInput";

test.each([
  ["1,", "1."],
  ["1.5", "1.5"],
  ["-12,5 Quon", "12.5"],
  ["1,250.50", "1250.50"],
])("%s in an amount field becomes %s", (typed, kept) => {
  expect(keepDecimalNumber(typed)).toBe(kept);
});
