/*
 * Reads back the whole text that toCsv writes, so the comma and the closing line break are checked
 * too.
 */
import { expect, test } from "vitest";
import { toCsv } from "./csv";

test.each([
  ["plain", "plain"],
  [null, ""],
  [-5, "-5"],
  ["a,b", '"a,b"'],
  ['say "hi"\nthen', '"say ""hi""\nthen"'],
  ["=SUM(A1,A2)", `"'=SUM(A1,A2)"`],
  ["@cmd", "'@cmd"],
  ["-1+1", "'-1+1"],
])("the cell %j is written as %j", async (cell, field) => {
  expect(await toCsv([["id", cell]]).text()).toBe(`id,${field}\n`);
});
