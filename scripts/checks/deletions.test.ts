/*
 * Searches the client's source text for deletions wrapped in a helper that insists on changed
 * rows.
 */
import { globSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

test("no deletion fails because its row is gone already", () => {
  const sources = globSync("src/**/*.{ts,tsx}").map((file) => ({ file, text: readFileSync(file, "utf8") }));
  // Excluding semicolons keeps a match within one statement.
  const strict = sources.filter(({ text }) => /(requireRows|changeRows)\([^;]*\.delete\(\)/.test(text));
  expect(
    strict.map(({ file }) => file),
    "use deleteRow instead",
  ).toEqual([]);
});
