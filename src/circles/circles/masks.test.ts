/*
 * Checks that a number shows whole in circle 1 and masked in circle 2, including short and absent
 * ones.
 */
import { expect, test } from "vitest";
import { shownNumber } from "./masks";

test.each([
  [1, "21150001234", "Zumi:21150001234"],
  [1, null, "Zumi:—"],
  [2, "21150001234", "Zumi:2115******34"],
  [2, "12345", "Zumi:12345"],
  [2, null, "Zumi:"],
] as const)("in circle %i, %s shows as %s", (circle_level, zumi_number, shown) => {
  expect(shownNumber({ circle_level, zumi_number })).toBe(shown);
});
