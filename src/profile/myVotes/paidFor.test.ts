/*
 * Checks paidFor on a card vote, a Quon vote, a test vote and a mix, where 28.8 + 28.8 gives 57.6
 * and the test's 28.8 is left out.
 */
import { expect, test } from "vitest";
import { paidFor } from "./paidFor";

test("what votes have cost is told in the currency that paid for them", () => {
  const byCard = { amount_paid: 20, paid_quon: null, test_mode: null };
  const inQuon = { amount_paid: 0, paid_quon: 28.8, test_mode: false };
  const inTest = { ...inQuon, test_mode: true };

  expect([[byCard], [inQuon], [inTest], [byCard, inQuon, inQuon, inTest]].map(paidFor)).toEqual([
    ...["$20.00", "28.8 Quon", ""],
    "$20.00 + 57.6 Quon",
  ]);
});
