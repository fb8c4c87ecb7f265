import { expect, test } from "vitest";
import { isStale } from "./staleness";

const HOUR = 3_600_000;

test.each([
  ["scheduled", 480, 2 * HOUR, false],
  ["scheduled", 480, 2 * HOUR + 1, true],
  ["live", 480, 7 * HOUR, false],
  ["paused", 480, 8 * HOUR + 1, true],
  ["live", 30, HOUR, false],
  ["live", null, 2 * HOUR + 1, true],
] as const)(
  "a %s session booked for %s minutes, %i ms after its start: stale is %s",
  (status, minutes, now, stale) => {
    const session = { status, scheduled_at: new Date(0).toISOString(), scheduled_duration_min: minutes };
    expect(isStale(session, now)).toBe(stale);
  },
);
