import { expect, test } from "vitest";
import { formatLiveDuration, secondsOnAir } from "./duration";

test.each([
  ["11:59:00", "0s"],
  ["12:00:59.900", "59s"],
  ["12:01:00", "1m 0s"],
  ["12:59:59", "59m 59s"],
  ["13:00:00", "1h 0m"],
  ["13:01:01", "1h 1m"],
])("a broadcast from noon until %s lasted %s", (end, shown) => {
  const room = { started_at: "2026-05-01T12:00:00Z", ended_at: `2026-05-01T${end}Z` };
  expect(formatLiveDuration(secondsOnAir(room))).toBe(shown);
});
