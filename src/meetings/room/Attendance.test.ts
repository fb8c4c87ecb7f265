/*
 * Runs `Attendance` against a fake stay on a fake clock, so that joins of many seconds are played
 * through at once. `attend` builds both and hands back the attendance with `after`, which moves
 * the clock and then reports the state together with the number of stays still held. The tests
 * feed in statuses and rooms, wait, and compare that report. Order matters throughout, since each
 * wait adds to the time already passed.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { BackendError } from "@/core/backend/outcome";
import { Attendance } from "./Attendance";
import type { JoinGrant } from "./api";

const GRANT: JoinGrant = {
  token: "",
  app_id: "",
  uid: 1,
  role: "audience",
  vendor_room_id: "",
  seat_key: "",
  account: "",
  present: 1,
};

// The time limits and the fake entry all run on `setTimeout`, so one fake clock drives both. A
// failed join warns on the console, which is muted here.
beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** Every entry takes `ms`, and then fails with `failure` if there is one. */
function attend(ms: number, failure?: Error) {
  // Holds the stays that were entered and not yet left. Each join creates a new object, so the
  // size shows whether an earlier stay was given up.
  const open = new Set<object>();
  const attendance = new Attendance(
    () => ({
      async enter() {
        open.add(this);
        await new Promise((resolve) => setTimeout(resolve, ms));
        if (failure) throw failure;
        return GRANT;
      },
      leave() {
        open.delete(this);
      },
    }),
    { limitsJoin: true },
  );
  async function after(wait: number) {
    // The async variant also lets pending promises settle, so even a wait of 0 shows what has
    // already been resolved.
    await vi.advanceTimersByTimeAsync(wait);
    return { ...attendance.state.get(), stays: open.size };
  }
  return { attendance, after };
}

test("a slow join says so and goes live, stays through a pause, and leaves when the session ends", async () => {
  const { attendance, after } = attend(12_000);
  attendance.follow("live");
  expect(await after(11_000)).toMatchObject({ phase: "joining_slow" });
  expect(await after(60_000)).toMatchObject({ phase: "live" });
  attendance.follow("paused");
  // Neither status touches a stay that is live, so the count remains 1 with no second join.
  attendance.follow("live");
  expect(await after(0)).toMatchObject({ phase: "live", stays: 1 });
  attendance.follow("ended");
  expect(await after(0)).toEqual({ phase: "outside", stays: 0 });
});

test("when the media room changes, whoever is in it or on the way goes over, and nobody else", async () => {
  const { attendance, after } = attend(1000);
  attendance.followRoom("first");
  attendance.followRoom("second");
  expect(await after(0)).toEqual({ phase: "outside", stays: 0 });
  attendance.follow("live");
  await after(500);
  attendance.followRoom("third");
  // The first entry would have ended 1000 ms after its start, which is now past, but it was given
  // up at 500. The second has run for 600 of its 1000 ms, hence still joining.
  expect(await after(600)).toMatchObject({ phase: "joining", stays: 1 });
  expect(await after(400)).toMatchObject({ phase: "live" });
  attendance.followRoom("third");
  expect(await after(0)).toMatchObject({ phase: "live" });
  attendance.followRoom("fourth");
  expect(await after(0)).toMatchObject({ phase: "joining", stays: 1 });
});

test("a join that timed out or was overtaken by a pause never goes live afterwards", async () => {
  const { attendance, after } = attend(21_000);
  attendance.follow("live");
  // The limit strikes at 20 seconds and gives up the stay. Its entry still succeeds at 21, and
  // that late grant is dropped.
  expect(await after(30_000)).toEqual({ phase: "error", code: "TIMEOUT", stays: 0 });
  attendance.retry();
  expect(await after(1000)).toEqual({ phase: "joining", stays: 1 });
  attendance.follow("paused");
  expect(await after(30_000)).toEqual({ phase: "outside", stays: 0 });
});

test("a start that answers late is reported, and still leads into the room", async () => {
  const { attendance, after } = attend(100);
  attendance.follow("scheduled");
  // This request never settles, so awaiting it would hang the test.
  void attendance.start(() => new Promise(() => {}));
  expect(await after(10_000)).toMatchObject({ code: "START_TIMEOUT" });
  attendance.follow("live");
  expect(await after(100)).toMatchObject({ phase: "live" });
});

test.each([
  [new BackendError({ code: "CAPACITY_EXCEEDED", message: "" }), { phase: "capacity" }],
  [new BackendError({ code: "JOINED_ELSEWHERE", message: "" }), { phase: "elsewhere" }],
  [new BackendError({ code: "FORBIDDEN", message: "" }), { code: "FORBIDDEN" }],
  [new BackendError({ code: "NETWORK_ERROR", message: "" }), { code: "JOIN_FAILED" }],
  [new Error("UID_CONFLICT"), { code: "MEDIA_CONNECT_FAILED" }],
])("a failed join holds nothing, and is told apart: %#", async (failure, state) => {
  const { attendance, after } = attend(100, failure);
  attendance.follow("live");
  // Waiting 30 seconds passes both join limits, which shows that the failure cleared their timers:
  // otherwise the timeout would replace the state at 20.
  expect(await after(30_000)).toMatchObject({ ...state, stays: 0 });
});
