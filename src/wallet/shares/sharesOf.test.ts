/*
 * Checks the share of a creator in a digital sale, in percent, for rules whose ratios add up to 1.
 */
import { expect, test } from "vitest";
import { sharesOf } from "./sharesOf";

// The last row has a rule for another business only, so the look-up finds none and gives null.
test.each([
  ["mall_digital", { creator: 0.6 }, 0.4, { seller: 60, rest: 40 }],
  ["mall_digital", { creator: 0.07, charity: 0.03 }, 0.9, { seller: 7, rest: 93 }],
  ["mall_digital", { creator: 0.555 }, 0.445, { seller: 55.5, rest: 44.5 }],
  ["mall_physical", { merchant: 0.95 }, 0.05, null],
])("by the rule of %s, %j and %d, a creator gets their share", (business_key, split_config, rest, shares) => {
  const rule = { business_key, split_config, ecosystem_ratio: rest };
  expect(sharesOf([rule], "mall_digital")).toEqual(shares);
});
