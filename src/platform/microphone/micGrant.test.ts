/*
 * Exercises the microphone grant cache with a fake `getUserMedia` and fake timers, which also move
 * `Date.now`. The cases cover sharing and expiry, handing a grant over, and a refusal. The cache
 * lives in the module and outlasts a test, so it is emptied after each one.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { acquireMicGrant, takeMicGrant } from "./micGrant";

function fakeStream() {
  // Both getters return this one object, so a stop through `getTracks` also shows in
  // `getAudioTracks`.
  const track = {
    readyState: "live",
    stop() {
      track.readyState = "ended";
    },
  };
  return { getTracks: () => [track], getAudioTracks: () => [track] };
}

const getUserMedia = vi.fn();
const stateOf = (stream: MediaStream | null) => stream?.getTracks()[0]?.readyState;

beforeEach(() => {
  vi.useFakeTimers();
  getUserMedia.mockReset().mockImplementation(async () => fakeStream());
  vi.stubGlobal("navigator", { mediaDevices: { getUserMedia } });
});

afterEach(() => {
  // Comes before the real timers return, so that the pending expiry is cleared by the same fake
  // clock that set it.
  takeMicGrant();
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test("callers share one capture, which is stopped when nobody takes it", async () => {
  const [first, second] = await Promise.all([acquireMicGrant(), acquireMicGrant()]);
  vi.advanceTimersByTime(14_000);
  expect(second).toBe(first);
  expect(await acquireMicGrant()).toBe(first);
  expect(getUserMedia).toHaveBeenCalledTimes(1);

  // Completes the 15,000 ms lifetime, at which the expiry timer stops the stream.
  vi.advanceTimersByTime(1000);
  expect(stateOf(first.stream)).toBe("ended");
  expect(takeMicGrant()).toBeNull();
  expect(stateOf((await acquireMicGrant()).stream)).toBe("live");
});

test("a taken grant outlives the cache", async () => {
  const grant = await acquireMicGrant();
  expect(takeMicGrant()).toBe(grant);
  vi.advanceTimersByTime(60_000);
  expect(stateOf(grant.stream)).toBe("live");
});

test.each([
  [true, "Mic permission denied"],
  [false, "Microphone is blocked in preview"],
])("a refusal is explained and not kept (page policy allows: %s)", async (allowed, wording) => {
  // There is no `permissionsPolicy` here, so the lookup falls back to `featurePolicy`.
  vi.stubGlobal("document", { featurePolicy: { allowsFeature: () => allowed } });
  getUserMedia.mockRejectedValue(new DOMException("", "NotAllowedError"));
  expect(await acquireMicGrant()).toMatchObject({
    stream: null,
    blockedByPolicy: !allowed,
    error: expect.stringContaining(wording),
  });
  expect(takeMicGrant()).toBeNull();
});
