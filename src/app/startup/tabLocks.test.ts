/*
 * Puts the tab's locks and the browser's through the same scenario, so that both must agree on
 * waiting, ifAvailable, timeouts, sharing and stealing.
 */
import { expect, test } from "vitest";
import { createTabLocks } from "./tabLocks";

test.each([
  ["the tab's", createTabLocks()],
  ["the browser's", navigator.locks],
])("%s locks are held by one at a time, unless shared or stolen", async (_whose, locks) => {
  const order: string[] = [];
  let finish = () => {};
  // Holds "a" until finish is called further down.
  const first = locks.request("a", () => new Promise<void>((resolve) => (finish = resolve)));
  const second = locks.request("a", () => order.push("second"));
  expect(await locks.request("a", { ifAvailable: true }, (lock) => lock)).toBeNull();
  await expect(
    locks.request("a", { signal: AbortSignal.timeout(10) }, () => order.push("too late")),
  ).rejects.toThrow();
  // Noted before the release, so the final order shows that "second" waited and "too late" never
  // ran.
  order.push("first");
  finish();
  await Promise.all([first, second]);
  expect(order).toEqual(["first", "second"]);

  // Work that never ends: only the theft can settle these requests.
  const forever = () => new Promise<void>(() => {});
  const shared = ["one", "two"].map(() => locks.request("b", { mode: "shared" }, forever));
  const lost = Promise.allSettled(shared);
  expect(await locks.request("b", { steal: true }, () => "stolen")).toBe("stolen");
  expect((await lost).map(({ status }) => status)).toEqual(["rejected", "rejected"]);
});
