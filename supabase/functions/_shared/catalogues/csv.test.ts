/*
 * Checks how `toCsv` quotes and defuses cells, and how its file begins.
 */
import { expect, test } from "vitest";
import { toCsv } from "./csv.ts";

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

test("a file begins with the mark by which Excel reads Chinese", async () => {
  // Reads the raw bytes, because `text()` drops the byte order mark when decoding.
  const bytes = new Uint8Array(await toCsv([["名称"]]).arrayBuffer());
  expect([...bytes.slice(0, 3)]).toEqual([0xef, 0xbb, 0xbf]);
});
