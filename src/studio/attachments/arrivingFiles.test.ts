/*
 * Runs filesArrived on fake timers against a promise that never settles, so a minute's wait is
 * checked without really waiting.
 */
import { expect, test, vi } from "vitest";
import { filesArrived, noteArrival } from "./arrivingFiles";

test("an upload that never ends holds up the next wish for a minute, and the one after it no more", async () => {
  vi.useFakeTimers();
  void noteArrival("task", new Promise(() => {}));
  const arrived = filesArrived("task");
  await vi.advanceTimersByTimeAsync(60_000);
  expect(await arrived).toBe(false);
  expect(await filesArrived("task")).toBe(true);
  vi.useRealTimers();
});
