import { expect, onTestFinished, test, vi } from "vitest";
import { coalesce } from "./coalesce";

test("a burst costs one run, and a request during a run is not lost", async () => {
  vi.useFakeTimers({ now: 0 });
  onTestFinished(() => void vi.useRealTimers());
  const starts: number[] = [];
  const reload = coalesce(() => {
    starts.push(Date.now());
    return new Promise((resolve) => setTimeout(resolve, 1000));
  }, 600);

  for (const at of [0, 100, 599, 700, 5000]) setTimeout(reload.request, at);
  setTimeout(reload.cancel, 5100);
  await vi.runAllTimersAsync();
  expect(starts).toEqual([600, 2200]);
});
