/*
 * Searches the source text of src for deed definitions, to catch duplicates and those made in
 * screens.
 */
import { globSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";

test("each deed is defined once, and not by a screen", () => {
  const definitions = globSync("src/**/*.{ts,tsx}").flatMap((file) => {
    const source = readFileSync(file, "utf8");
    const isScreen = file.endsWith(".tsx") || source.includes('from "react"');
    // A first argument that is no quoted string leaves the kind undefined, which is reported below
    // like a duplicate.
    return [...source.matchAll(/= defineDeed\(\s*("[^"]+")?/g)].map(([, kind]) => ({ file, kind, isScreen }));
  });
  const kinds = definitions.map(({ kind }) => kind);
  expect(kinds.length).toBeGreaterThan(20);
  expect(kinds.filter((kind, index) => !kind || kinds.indexOf(kind) < index)).toEqual([]);
  expect(definitions.filter(({ isScreen }) => isScreen)).toEqual([]);
});
