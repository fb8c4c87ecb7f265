import { expect, test } from "vitest";
import { type ArenaConfigForm, configFormOf, configRecordOf } from "./configForm";

const saved = (typed: Partial<ArenaConfigForm>) => configRecordOf({ ...configFormOf(null), ...typed });

test.each([
  ["season_name", "", "Season 1"],
  ["start_date", "2026-03-01T20:00", "2026-03-01T20:00Z"],
  ["price_normal_vote", "", null],
  ["price_lucky_vote", "0", 0],
  ["free_votes_per_day", "0", 3],
  ["free_votes_per_day", "5.9", 5],
  ["free_votes_per_day", "1e2", 100],
  ["invite_bonus", "2", 2],
  ["wheel_slots", "", 8],
  ["wheel_prizes", " ", []],
  ["lucky_prize_pool_pct", "7.5", 0.075],
  ["lucky_prize_pool_pct", "0", 0.1],
] as const)("%s typed as %j is saved as %j", (field, text, expected) => {
  expect(saved({ [field]: text })[field]).toEqual(expected);
});

test.each([
  [{ start_date: "2026-03-01T20:00", end_date: "2026-03-01T20:00" }, "ends_before_start"],
  [{ price_normal_vote: "0.001" }, "not_in_cents"],
  [{ price_normal_vote: "0.49" }, "below_lowest_charge"],
])("%j is refused with %s", (typed, code) => {
  expect(() => saved(typed)).toThrow(code);
});

test.each([
  "[{",
  "5",
  '{"name":"a"}',
  '[{"weight":1}]',
  '[{"name":"a","weight":-1}]',
  '[{"name":"a","weight":0}]',
])("%s is not saved as the wheel's prizes", (wheel_prizes) =>
  expect(() => saved({ wheel_prizes })).toThrow(),
);
