import { expect, test } from "vitest";
import { keepFigure, readSum } from "./readSum";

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
  ["1,5,0", ""],
  ["1e-7", "1e-7"],
  ["5eur", "5"],
])("%s in an amount field is %s", (typed, sum) => {
  expect(readSum(keepFigure(typed))).toBe(sum);
});
