import { expect, test } from "vitest";
import { suggestNumbers } from "./suggestions";

test.each([
  ["2", ["25555555555", "28888888888"]],
  ["2468", ["24680000000", "24685555555", "24688888888", "24680000888", "24680000999"]],
  ["19900512", ["21119900512", "88819900512", "99919900512"]],
  ["1", []],
])("%s is completed to numbers of the market", (digits, numbers) => {
  expect(suggestNumbers(digits)).toEqual(numbers);
});
