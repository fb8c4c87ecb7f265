/*
 * Checks `quote` row by row: the rounding of totals, the dollar estimate, and both edges of the
 * quantity limit and the account cap.
 */
import { expect, test } from "vitest";
import { quote } from "./quote";

/**
 * The unit price here is replaced by that of each row.
 */
const TERMS = { unitPrice: 5, minQuantity: 1, maxQuantity: 1000, accountCap: 10_000 };

test.each([
  [50, 0, 5, { total: 250, usdEstimate: 34.72, inRange: true, exceedsCap: false }],
  [6, 0, 6, { total: 36, usdEstimate: 5 }],
  [3, 0, 1.1, { total: 3.3 }],
  [1, 0, 1.005, { total: 1.01 }],
  [0, 0, 5, { inRange: false }],
  [1000, 0, 5, { inRange: true }],
  [1001, 0, 5, { inRange: false }],
  [12.5, 0, 5, { inRange: false }],
  [10, 9990, 5, { exceedsCap: false }],
  [11, 9990, 5, { exceedsCap: true }],
])("%d Quon on top of %d, at ¥%d each", (quantity, balance, unitPrice, expected) => {
  // Compares only the fields a row names, so a row can single out one rule.
  expect(quote(quantity, balance, { ...TERMS, unitPrice })).toMatchObject(expected);
});
