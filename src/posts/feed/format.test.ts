/*
 * Checks the edges where a heading is cut from a text, a count changes its unit, and an age moves
 * to the next one.
 */
import { expect, test } from "vitest";
import { formatAgo, formatAgoShort, formatCount, textBelow } from "./format";

test.each([
  ["Our bakery", "Our bakery\n\nWe open at six.", "We open at six."],
  ["Our bakery opens", "Our bakery opens at six.", "Our bakery opens at six."],
  ["Our bakery", "Our bakery", ""],
  [null, "We open at six.", "We open at six."],
])("below '%s', '%s' reads '%s'", (title, text, below) => {
  expect(textBelow(title, text)).toBe(below);
});

// The unit is picked before rounding, so 9999 stays in thousands: 9.999 becomes "10.0k", and only
// 10,000 moves on to "w".
test.each([
  [999, "999"],
  [1000, "1.0k"],
  [9999, "10.0k"],
  [10_000, "1.0w"],
  [12_345, "1.2w"],
])("a count of %i reads %s", (count, text) => {
  expect(formatCount(count)).toBe(text);
});

// A negative age is a time in the future, as clocks that disagree can give; it fits no unit and
// reads like one under a minute.
test.each([
  [-500, "now", "just now", "刚刚"],
  [59, "now", "just now", "刚刚"],
  [60, "1m", "1m", "1分钟前"],
  [3599, "59m", "59m", "59分钟前"],
  [86_399, "23h", "23h", "23小时前"],
  [86_400, "1d", "1d", "1天前"],
])("%i seconds ago reads %s", (seconds, ...forms) => {
  const time = new Date(Date.now() - seconds * 1000).toISOString();
  expect([formatAgoShort(time), formatAgo(time, false), formatAgo(time, true)]).toEqual(forms);
});
