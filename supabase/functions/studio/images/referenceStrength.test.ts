/*
 * Checks how prompt, chosen strength and role settle the strength.
 */
import { expect, test } from "vitest";
import { referenceStrength } from "./referenceStrength.ts";

// Composing only lowers: 0.9 becomes 0.45, while a chosen 0.3 stays. "A model of" does not count
// as composing.
test.each([
  ["The same bottle, sharper", 0.9, 0.9],
  ["A model of this ship in wood", null, 0.6],
  ["A model holding this bottle", 0.9, 0.45],
  ["把产品放进海边场景", null, 0.45],
  ["加一位模特", 0.3, 0.3],
  ["A fox", null, 0.3, "style_reference"],
])("%s at %s is painted at %s", (prompt, strength, painted, role = "reference") => {
  expect(referenceStrength({ prompt, strength, role })).toBe(painted);
});
