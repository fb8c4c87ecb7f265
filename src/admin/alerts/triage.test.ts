import { expect, test } from "vitest";
import { bySeverity } from "./triage";

test("the gravest alerts come first, the newer among equals, and an unknown severity after P3", () => {
  const newestFirst = [undefined, "P3", "P5", "P1", "P0", "P1"].map((severity, age) => ({ severity, age }));
  expect(bySeverity(newestFirst).map(({ age }) => age)).toEqual([4, 3, 5, 1, 0, 2]);
});
