import { expect, test } from "vitest";
import { completions } from "./suggestions";

test.each([
  ["2173", ["21730000000", "21735555555", "21738888888", "21730000888", "21730000999", "21888882173"]],
  ["19900512", ["21819900512", "21619900512", "21519900512", "21919900512", "21719900512", "21319900512"]],
  ["2130459437", ["21304594370", "21304594375", "21304594378"]],
  ["1990051234", []],
])("%s is completed to numbers that are open", (digits, numbers) => {
  expect(completions(digits).slice(0, 6)).toEqual(numbers);
});
