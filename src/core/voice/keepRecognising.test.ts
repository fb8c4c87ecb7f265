/*
 * Runs the retry loop on fake timers against a recogniser whose status the tests drive. Between
 * them they cover the growing waits, the long silence that is no failure, and the wait for a
 * call's microphone.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { observable } from "../async/observable";
import { keepRecognising } from "./keepRecognising";
import { getSharedMicStream } from "./sharedMic";
import { setSttPaused } from "./sttPause";

// The automatic mock returns undefined, so no call has a microphone until a test gives it one.
vi.mock("./sharedMic");

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal(
    "MediaStream",
    class {
      active = true;
      tracks = [{ readyState: "live", enabled: true }];
      getAudioTracks = () => this.tracks;
    },
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// Sessions that end at once wait 600, 1200, 2400 ms and so on, so starts fall near 0, 0.6, 1.8,
// 4.2, 9, 18.6 and 37.8 s; the eighth would come after 76 s. With sessions of 30 s the wait stays
// at 600 ms, and the second start comes at 30.6 s.
test.each([
  ["waits longer after each failure", "idle", 0, 7, "unavailable"],
  ["starts again at once after each long session", "idle", 30_000, 2, undefined],
  ["gives up after a refusal", "denied", 0, 1, "denied"],
] as const)("in its first minute, recognition %s", async (_, outcome, lastsMs, starts, error) => {
  const status = observable<"idle" | "requesting" | "listening" | "denied">("idle");
  const start = vi.fn(async () => {
    status.set("requesting");
    status.set("listening");
    setTimeout(() => status.set(outcome), lastsMs);
    return true;
  });
  const onError = vi.fn();
  const stop = keepRecognising({ start, stop() {}, status }, "en", new MediaStream(), onError);
  await vi.advanceTimersByTimeAsync(60_000);
  stop();
  // Ten more minutes show that stop leaves no timer that could start it again.
  await vi.advanceTimersByTimeAsync(600_000);
  expect(start).toHaveBeenCalledTimes(starts);
  expect(onError.mock.lastCall?.[0]).toBe(error);
});

test.each([
  ["was muted", (track: object, isSilent: boolean) => void Object.assign(track, { enabled: !isSilent })],
  ["listened to this device", (_: object, isSilent: boolean) => setSttPaused(isSilent)],
])("whoever %s for long is heard again at once", async (_, silence) => {
  const status = observable<"idle" | "requesting" | "listening">("idle");
  const start = vi.fn(async () => {
    status.set("requesting");
    status.set("listening");
    setTimeout(() => status.set("idle"), 5000);
    return true;
  });
  const microphone = new MediaStream();
  const [track = {}] = microphone.getAudioTracks();
  silence(track, true);
  const stop = keepRecognising({ start, stop() {}, status }, "en", microphone);
  // The session ends after 5 s; from then on each check, 600 ms apart, finds silence and resets
  // the failures.
  await vi.advanceTimersByTimeAsync(600_000);
  expect(start).toHaveBeenCalledTimes(1);
  silence(track, false);
  // One check falls within this second, and the new session outlasts it, so exactly one start is
  // added.
  await vi.advanceTimersByTimeAsync(1000);
  stop();
  expect(start).toHaveBeenCalledTimes(2);
});

test("in a call, recognition waits for the call's microphone, and opens none of its own", async () => {
  const start = vi.fn(async () => true);
  const status = observable<"idle">("idle");
  const stop = keepRecognising({ start, stop() {}, status }, "en", null);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(start).not.toHaveBeenCalled();

  const microphone = new MediaStream();
  vi.mocked(getSharedMicStream).mockReturnValue(microphone);
  await vi.advanceTimersByTimeAsync(1000);
  stop();
  expect(start).toHaveBeenCalledExactlyOnceWith("en", microphone);
});
