/*
 * Runs typed text through normalising and then the bare-number check, and covers the prefix put on
 * for display.
 */
import { expect, test } from "vitest";
import { formatZumiNumber, isZumiNumber, normalizeCallNumber } from "./zumiNumber";

test.each([
  ["21150000042", true],
  [" zUMi: 2115 000 0042\n", true],
  ["Zumi:00880099001", true],
  ["Zumi 21150000042", true],
  ["\u202a21150000042\u202c", true],
  ["Zumi：２１１５００００042", true],
  ["2115000004", false],
  ["211500000420", false],
  ["21150Zumi:000042", false],
  ["2115000004x", false],
])("typed %j is an account number: %s", (typed, expected) => {
  // The check alone accepts just eleven ASCII digits, so spaces, full-width digits and direction
  // marks pass only because normalising comes first.
  expect(isZumiNumber(normalizeCallNumber(typed))).toBe(expected);
});

test.each(["00880099001", "zumi:00880099001"])("%j is shown with one prefix", (number) => {
  expect(formatZumiNumber(number)).toBe("Zumi:00880099001");
});
