import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { StandInClient } from "@/platform/rtc/standIn/StandInClient";
import { keepTokenFresh } from "./keepTokenFresh";

const ONE_MINUTE = "room.60";
const TEN_MINUTES = "room.600";

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * Requests fail from minute 9 through 12, bounds included: one at minute 10 throws, one at minute
 * 14 is answered.
 */
const isSoonBack = () => {
  const minute = Date.now() / 60_000;
  return minute < 9 || minute > 12;
};

test.each([
  ["for an hour", ONE_MINUTE, () => true, true],
  ["when two of three requests fail", ONE_MINUTE, (request: number) => request % 3 === 0, true],
  ["until the backend refuses for good", ONE_MINUTE, (request: number) => request < 5, false],
  ["though the backend is away for minutes", TEN_MINUTES, isSoonBack, true],
])("a member stays %s", async (_, token, isAnswered, stays) => {
  vi.setSystemTime(0);
  const close = vi.fn();
  const client = new StandInClient("rtc", (_name, { onLive }) => {
    queueMicrotask(onLive);
    return { send() {}, close };
  });
  // Counted before the check, so the first request is 1: with `request % 3 === 0`, two fail and
  // the third succeeds.
  let requests = 0;
  keepTokenFresh(client, async () => {
    if (!isAnswered(++requests)) throw new Error("No token");
    return token;
  });

  await Promise.all([client.join("stand-in", "room", token, 1), vi.advanceTimersByTimeAsync(3_600_000)]);
  expect(close).toHaveBeenCalledTimes(stays ? 0 : 1);
});

test("a device that has slept for an hour does not come back on air by itself", async () => {
  const fetchToken = vi.fn(async () => TEN_MINUTES);
  const stop = keepTokenFresh(new StandInClient("rtc", vi.fn()), fetchToken);
  await vi.advanceTimersByTimeAsync(60_000);
  // Moves the clock without firing timers, so the next poll finds the last renewal over ten
  // minutes old and asks for nothing.
  vi.setSystemTime(Date.now() + 3_600_000);
  await vi.advanceTimersByTimeAsync(300_000);
  stop();
  expect(fetchToken).not.toHaveBeenCalled();
});
