import { expect, test } from "vitest";
import { vipSummary } from "./standing";

test.each([
  ["none", 30, "Associate · 70 more for CV"],
  ["qualified", 130, "Associate · 0 more for CV"],
  ["cv", 130, "CV · 15 valid referrals for V"],
  ["v2", 0, "V2 · Top tier"],
  ["pseudo_v1", 0, "Pseudo V1"],
])("the level %s with %i active members reads %j", (level, members, expected) => {
  const summary = vipSummary(level, { first_circle_active: members, valid_referrals: members });
  expect(summary.map(({ en }) => en).join(" · ")).toBe(expected);
});
