/*
 * Checks the pure parts of the search, without a backend: how hits are merged and ordered, and how
 * params become patterns and a summary.
 */
import { expect, test } from "vitest";
import { conditionsOf, numberPatterns, summarise } from "./conditions";
import { type Hit, rankHits } from "./hits";

const hit = (zumi_number: string, source: Hit["source"], price: number | null = null): Hit => ({
  id: zumi_number,
  zumi_number,
  source,
  price,
  tier_level: 1,
});

test("a number stands once, under its best source, and priced hits come first", () => {
  // Number 3 is listed as owned before it appears in an auction, so the test would fail if the
  // first hit found simply won.
  const found = [
    hit("1", "user_transfer", 30),
    hit("2", "owned"),
    hit("3", "owned"),
    hit("4", "platform", 10),
    hit("5", "user_transfer"),
    hit("3", "auction", 20),
  ];
  // Prices rise from 10 to 30; the hits without one follow in the order of their sources.
  expect(rankHits(found).map(({ zumi_number, source }) => `${zumi_number} ${source}`)).toEqual([
    "4 platform",
    "3 auction",
    "1 user_transfer",
    "5 user_transfer",
    "2 owned",
  ]);
});

// Counted without its leading zeros, 00880099001 has 9 digits and stays; the other has 11 and
// goes.
test("leading zeros are no digits", () => {
  expect(rankHits([hit("00880099001", "owned"), hit("21150000001", "owned")], 9)).toHaveLength(1);
});

// The rows cover no conditions at all, a pattern full of wildcards, and numbers and strings mixed.
// An empty `contains` counts as absent.
test.each([
  [{}, [], "全部 Zumi 号"],
  [{ pattern: "8_8%*" }, ["%88%"], "包含 8_8%*"],
  [
    { prefix: 211, suffix: "88", contains: "", tier_level_min: 3, price_max: "50" },
    ["211%", "%88"],
    "前缀 211 · 尾号 88 · L3–L? · ≤$50",
  ],
])("the conditions %j", (params, patterns, summary) => {
  const conditions = conditionsOf(params);
  expect([numberPatterns(conditions), summarise(conditions, ({ zh }) => zh)]).toEqual([patterns, summary]);
});
