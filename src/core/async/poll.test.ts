import { expect, test, vi } from "vitest";
import { startPoll } from "./poll";

test("a poll never overlaps, outlives a failure, and tells a late round that it has stopped", async () => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => {});
  const rounds: AbortSignal[] = [];
  const stop = startPoll(
    (signal) => {
      rounds.push(signal);
      return new Promise((_, reject) => setTimeout(reject, 2500));
    },
    1000,
    { immediate: true },
  );

  await vi.advanceTimersByTimeAsync(2999);
  expect(rounds).toHaveLength(1);
  await vi.advanceTimersByTimeAsync(1);
  expect(rounds).toHaveLength(2);

  stop();
  await vi.advanceTimersByTimeAsync(10_000);
  expect(rounds).toHaveLength(2);
  expect(rounds[1]?.aborted).toBe(true);
});
