/*
 * Checks that the proposed start is half an hour ahead, rounded up to five minutes.
 */
import { expect, test } from "vitest";
import { defaultSessionStart } from "./sessionStart";

// The second case crosses the hour: 10:57:59 has its 57 minutes rounded up to 60, which setMinutes
// carries over to 11:00. The third lands on 11:00 exactly and stays there.
test.each([
  ["10:03:20", "10:35"],
  ["10:27:59", "11:00"],
  ["10:30:00", "11:00"],
])("at %s the proposed start is %s", (now, start) => {
  expect(defaultSessionStart(Date.parse(`2026-03-01T${now}`))).toEqual(new Date(`2026-03-01T${start}`));
});
