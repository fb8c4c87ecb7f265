/*
 * Checks the day arithmetic and the on-track rule with tables of cases, chosen mostly at the edges
 * where a result changes.
 */
import { expect, test } from "vitest";
import { daysToMilestone, isOnTrack, milestoneForDay, progressBars, wholeDaysBetween } from "./evaluation";

test.each([
  [-0.01, "month_3", 90],
  [89.9, "month_3", 1],
  [90, "month_6", 90],
  [180, "month_9", 90],
  [300, "month_9", 0],
])("%d days in, the milestone is %s and %i days away", (days, key, left) => {
  // Starting at the epoch makes `now` simply the days in milliseconds. The case -0.01 floors to
  // -1, is raised to 0 and so leaves the full 90 days.
  const day = wholeDaysBetween("1970-01-01T00:00:00Z", days * 86_400_000);
  expect([milestoneForDay(day).key, daysToMilestone(day)]).toEqual([key, left]);
});

const layers = { first_layer: 34, second_layer: 5 };

// A surplus in one layer doesn't make up for the other: 200 and 4 against 34 and 5 is behind. A
// target of 0 counts as 1, so 0 of 0 is behind too.
test.each([
  [{ type: "cv_dual_layer", ...layers }, layers, true],
  [{ type: "cv_dual_layer", first_layer: 200, second_layer: 4 }, layers, false],
  [{ type: "cv_count", current: 5 }, { target: 5 }, true],
  [{ type: "v_count", current: 0 }, { target: 0 }, false],
  [{ type: "cv_count", current: 99 }, layers, false],
])("%j against %j is on track: %s", (progress, goal, onTrack) => {
  expect(isOnTrack(progressBars(progress, goal))).toBe(onTrack);
});
