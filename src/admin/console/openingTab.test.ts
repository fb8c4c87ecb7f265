/*
 * Checks where addresses lead, as "group/tab", including unknown groups and sections that belong
 * to another group.
 */
import { expect, test } from "vitest";
import { openingTab } from "./openingTab";

// "profit_splits" is not in finance, so the third case falls through to that group's first tab.
test.each([
  ["", "operations/profit_splits"],
  ["group=finance", "finance/profit_treasury"],
  ["group=finance&section=profit_splits", "finance/profit_treasury"],
  ["group=nowhere&section=ads", "operations/ads"],
  ["section=profit_ratios", "operations/profit_splits"],
])("?%s opens %s", (query, opened) => {
  const { group, tab } = openingTab(new URLSearchParams(query));
  expect(`${group.key}/${tab.key}`).toBe(opened);
});
