/*
 * Works out where an evaluation stands, without fetching anything. Elapsed days lead to a
 * milestone and the days left to it, while progress and goal lead to bars that are judged as a
 * whole.
 */
import { DAY_MS } from "@/core/format/durations";
import type { Text } from "@/core/language/text";
import { texts } from "./texts";

/**
 * Kept as a constant of its own so that `milestoneForDay` has something to return from day 270 on.
 */
const FINAL = { key: "month_9", day: 270, label: texts.month9 };
const MILESTONES = [
  { key: "month_3", day: 90, label: texts.month3 },
  { key: "month_6", day: 180, label: texts.month6 },
  FINAL,
];

/** Never negative: the device's clock may lag behind the server's, which dated the start. */
export const wholeDaysBetween = (start: string, now: number) =>
  Math.max(0, Math.floor((now - Date.parse(start)) / DAY_MS));

/**
 * `find` takes the first match, so the list must stay in ascending order. The comparison is
 * strict: day 89 is still "month_3", day 90 is already "month_6".
 */
export const milestoneForDay = (day: number) => MILESTONES.find((milestone) => day < milestone.day) ?? FINAL;

/**
 * Past the end the difference turns negative, as with 270 - 300 = -30, and is raised to 0.
 */
export const daysToMilestone = (day: number) => Math.max(0, milestoneForDay(day).day - day);

type Layers = { first_layer?: number; second_layer?: number };
type Bar = { label: Text; count: number; target: number; unit?: Text };

const cultivationUnit = (type: string) => (type === "cv_count" ? texts.cvMembers : texts.members);

/** What the protégé has against what the milestone asks. None when the two do not fit together. */
export function progressBars(
  progress: Layers & { type: string; current?: number },
  goal: Layers & { target?: number },
): Bar[] {
  // Dual-layer progress lacking a first layer on either side falls through to the single-count
  // check below instead of failing.
  if (
    progress.type === "cv_dual_layer" &&
    progress.first_layer !== undefined &&
    goal.first_layer !== undefined
  ) {
    return [
      { label: texts.firstLayer, count: progress.first_layer, target: goal.first_layer || 1 },
      { label: texts.secondLayer, count: progress.second_layer ?? 0, target: goal.second_layer || 1 },
    ];
  }
  // Tests for undefined rather than falsiness, so a count of 0 still makes a bar. The target's `||
  // 1` then turns 0 of 0 into 0 of 1.
  if (progress.current === undefined || goal.target === undefined) return [];
  const unit = cultivationUnit(progress.type);
  return [{ label: texts.cultivated, count: progress.current, target: goal.target || 1, unit }];
}

/**
 * `every` is true for an empty list, so the length check is what keeps incomparable progress from
 * passing as on track.
 */
export const isOnTrack = (bars: Bar[]) =>
  bars.length > 0 && bars.every(({ count, target }) => count >= target);
