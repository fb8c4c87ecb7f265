/*
 * Checks how typed sums become plain numbers, across digits, signs and grouping styles.
 */
import { expect, test } from "vitest";
import { keepFigure, readSum } from "./readSum";

// No decimal sign is passed, so the device's applies: "1,250" gives "1250" only where that is a
// point.
test.each([
  ["1,", "1."],
  ["1.5", "1.5"],
  ["12,5", "12.5"],
  ["0,125", "0.125"],
  ["12。5", "12.5"],
  ["１２，５", "12.5"],
  ["١٬٢٥٠٫٥", "1250.5"],
  ["۱۲٫۵", "12.5"],
  ["९", "9"],
  ["-12,5 Quon", "12.5"],
  ["1,250", "1250"],
  ["1,250.50", "1250.50"],
  ["1.250,50", "1250.50"],
  ["1.250", "1.250"],
  ["1.250.000", "1250000"],
  ["1,25,000.5", "125000.5"],
  ["1,5,0", ""],
  ["1e-7", "1e-7"],
  ["5eur", "5"],
])("%s in an amount field is %s", (typed, sum) => {
  expect(readSum(keepFigure(typed))).toBe(sum);
});

// With a comma as the decimal sign, the same two figures swap their meanings.
test.each([
  ["1.250", "1250"],
  ["1,250", "1.250"],
  ["12.5", "12.5"],
  ["1.250,5", "1250.5"],
])("where the app shows a decimal comma, %s is %s", (typed, sum) => {
  expect(readSum(typed, ",")).toBe(sum);
});
