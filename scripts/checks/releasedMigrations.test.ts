/*
 * Compares the SHA-256 digests recorded for released migrations with those of the files in the
 * folder. Both sides become maps from file name to digest, which one function judges: first for
 * the real files, then for small made-up cases.
 */
import { createHash } from "node:crypto";
import { globSync, readFileSync } from "node:fs";
import { basename } from "node:path";
import { expect, test } from "vitest";

type Digests = Record<string, string>;

/** Which migrations a real project would skip, or run in another order than a new database. */
function faultyMigrations(released: Digests, present: Digests) {
  // Names sort as text, so "0701_products.sql" comes before "20270105120000_tips.sql".
  const last = Object.keys(released).sort().at(-1);
  // A deleted file has no present digest, so it differs from the released one. A new name needs 14
  // digits and may not sort before the last: 20270104120000_stars.sql fails when
  // 20270105120000_tips.sql is released.
  const isFaulty = (name: string) =>
    name in released ? released[name] !== present[name] : !/^\d{14}_/.test(name) || name < String(last);
  // With nothing released, any name passes. Spreading both maps lists each name once, including
  // those whose file is gone.
  return last ? Object.keys({ ...released, ...present }).filter(isFaulty) : [];
}

test("what a real project has run stays as it was, and new migrations come after it, named by time", () => {
  const released = Object.fromEntries(
    [...readFileSync("supabase/released.sha256", "utf8").matchAll(/^(\w+) [ *](.+)$/gm)].map(
      ([, digest = "", name = ""]) => [name, digest],
    ),
  );
  const present = Object.fromEntries(
    globSync("supabase/migrations/*.sql").map((file) => [
      basename(file),
      createHash("sha256").update(readFileSync(file)).digest("hex"),
    ]),
  );
  expect(faultyMigrations(released, present)).toEqual([]);
});

test.each([
  ["nothing", {}, { "0700_shops.sql": "a", "0701_products.sql": "b" }, []],
  ["an edit", { "0700_shops.sql": "a" }, { "0700_shops.sql": "b" }, ["0700_shops.sql"]],
  [
    "a removal",
    { "0700_shops.sql": "a", "0701_products.sql": "b" },
    { "0701_products.sql": "b" },
    ["0700_shops.sql"],
  ],
  ["a number", { "0700_shops.sql": "a" }, { "0700_shops.sql": "a", "0701_tips.sql": "b" }, ["0701_tips.sql"]],
  [
    "a time before the last",
    { "0700_shops.sql": "a", "20270105120000_tips.sql": "b" },
    {
      "0700_shops.sql": "a",
      "20270104120000_stars.sql": "c",
      "20270105120000_tips.sql": "b",
      "20270106120000_coupons.sql": "d",
    },
    ["20270104120000_stars.sql"],
  ],
])("the check of released migrations finds %s", (_, released: Digests, present: Digests, faulty) => {
  expect(faultyMigrations(released, present)).toEqual(faulty);
});
