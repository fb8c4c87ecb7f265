/*
 * Checks both date functions under a stubbed `TZ`, so the expected strings do not depend on the
 * machine's own zone.
 */
import { afterEach, expect, test, vi } from "vitest";
import { formatDate, toDateTimeLocal } from "./dates";

afterEach(() => {
  // Without these resets, a stubbed zone or the frozen clock would carry over into the next test.
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

test.each([
  ["Asia/Shanghai", "2026-03-01T12:00:59Z", "2026-03-01T20:00"],
  ["America/New_York", "2026-01-01T03:05:00Z", "2025-12-31T22:05"],
  ["America/New_York", "2026-07-01T04:05:00Z", "2026-07-01T00:05"],
  ["UTC", "", ""],
  ["UTC", null, ""],
])("in %s, a date-time input shows %j as %j", (zone, instant, value) => {
  vi.stubEnv("TZ", zone);
  expect(toDateTimeLocal(instant)).toBe(value);
});

test("a text that is no date is left blank", () => {
  expect(formatDate("soon", "dateTime")).toBe("");
});

test("a day of another year is shown with it, by the device's own time", () => {
  vi.stubEnv("TZ", "Asia/Shanghai");
  // In Shanghai, eight hours ahead, this clock reads 01:00 on January 1, 2027. So 16:30Z is 00:30
  // of the current year and needs no year, while 15:30Z is still 23:30 in 2026 and gets one.
  vi.useFakeTimers({ now: new Date("2026-12-31T17:00:00Z") });
  const shown = (instant: string) => formatDate(instant, "monthDayTime", "en-US");
  expect(shown("2026-12-31T16:30:00Z")).toBe("Jan 1, 12:30 AM");
  expect(shown("2026-12-31T15:30:00Z")).toBe("Dec 31, 2026, 11:30 PM");
});

test("nobody who is invited from elsewhere takes the third of January for the first of March", () => {
  vi.stubEnv("TZ", "Asia/Shanghai");
  expect(formatDate("2026-01-03T12:05:00Z", "zonedDateTime", "en-US")).toBe("Jan 3, 2026, 08:05 PM GMT+8");
});
