/*
 * Runs RtcCall against a fake engine, client and token service, with fake timers so that waits of
 * many seconds pass at once. setUp builds a fresh call with its fakes; a test then makes a fake
 * fail, hang or fire an event, and reads call.view and the recorded calls. The clock stands still
 * unless a test advances it, and advancing it, even by 0 ms, also lets pending promises run on.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { RtcClient } from "@/platform/rtc/port";
import { RtcCall } from "./RtcCall";

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * getMediaStreamTrack returns the same object each time, a real EventTarget, so a test can change
 * its muted field and dispatch events that the call hears.
 */
const fakeTrack = () => ({
  play: vi.fn(),
  stop: vi.fn(),
  close: vi.fn(),
  setVolume: vi.fn(),
  setMuted: vi.fn(async (_muted: boolean) => {}),
  getMediaStreamTrack: vi
    .fn()
    .mockReturnValue(Object.assign(new EventTarget(), { stop: vi.fn(), muted: false })),
});

function setUp() {
  const microphone = fakeTrack();
  const client = {
    remoteUsers: [],
    on: vi.fn(),
    removeAllListeners: vi.fn(),
    setClientRole: vi.fn(),
    join: vi.fn<RtcClient["join"]>(),
    renewToken: vi.fn(),
    publish: vi.fn(),
    unpublish: vi.fn(async () => {}),
    subscribe: vi.fn(),
    leave: vi.fn(async () => {}),
  };
  const engine = {
    createClient: () => client,
    createMicrophoneAudioTrack: vi.fn(async () => microphone),
    createCustomAudioTrack: () => microphone,
    createCameraVideoTrack: vi.fn(async () => fakeTrack()),
  };
  const call = new RtcCall(
    {
      // The token spells out its uid, so a test can tell which uid it was requested for.
      requestToken: async (_room, uid) => ({
        data: { token: `for ${uid}`, app_id: "app" },
        meta: null,
        error: null,
      }),
      loadEngine: async () => engine,
    },
    { micStream: null, remoteVolume: 100 },
  );
  async function peerPublishes() {
    // The fake client sends no events itself, so the handler that RtcCall registered is looked up
    // and called. The user has no audioTrack, and the call connects all the same.
    client.on.mock.calls.find(([event]) => event === "user-published")?.[1]({ uid: 2 }, "audio");
    await vi.advanceTimersByTimeAsync(0);
  }
  return { call, client, engine, microphone, peerPublishes };
}

test("alone in the room the user is silent, and after 30 s told so until the peer comes", async () => {
  const { call, microphone, peerPublishes } = setUp();
  await call.join("room", "audio", 1);
  await vi.advanceTimersByTimeAsync(30_000);
  expect(call.view.get()).toMatchObject({
    state: "calling",
    errorMsg: expect.stringContaining("User offline"),
  });
  // Muting is allowed here; only opening the microphone before the peer comes would fail.
  expect(microphone.setMuted).not.toHaveBeenCalledWith(false);

  await peerPublishes();
  expect(call.view.get()).toMatchObject({ state: "connected", errorMsg: null });
  expect(microphone.setMuted).toHaveBeenLastCalledWith(false);
});

test("a uid in use is replaced twice, each time with a token of its own", async () => {
  const { call, client } = setUp();
  client.join.mockRejectedValue(Object.assign(new Error("in use"), { code: "UID_CONFLICT" }));
  void call.join("room", "audio", 1);
  // Carries the call over the pauses between its attempts, which do not pass by themselves.
  await vi.runAllTimersAsync();

  const attempts = client.join.mock.calls;
  expect(new Set(attempts.map(([, , , uid]) => uid)).size).toBe(3);
  for (const [, , token, uid] of attempts) expect(token).toBe(`for ${uid}`);
  expect(call.view.get()).toMatchObject({
    state: "error",
    errorMsg: expect.stringContaining("could not be connected"),
  });
});

test("a call whose media service is out of reach fails, where its client would try for ever", async () => {
  const { call, client } = setUp();
  // A promise that never settles stands for a service that does not answer.
  client.join.mockReturnValue(new Promise(() => {}));
  void call.join("room", "audio", 1);
  await vi.advanceTimersByTimeAsync(15_000);
  expect(call.view.get().state).toBe("error");
  expect(client.leave).toHaveBeenCalledOnce();
});

test("a camera that opens after the hang-up is closed, and not published", async () => {
  const { call, client, engine, microphone } = setUp();
  const camera = fakeTrack();
  // The hang-up falls inside the opening, so the camera arrives when the call is already over.
  engine.createCameraVideoTrack.mockImplementation(async () => {
    call.leave();
    return camera;
  });
  await call.join("room", "video", 1);
  await vi.advanceTimersByTimeAsync(0);

  for (const release of [camera.close, microphone.close, client.leave])
    expect(release).toHaveBeenCalledOnce();
  expect(client.publish).not.toHaveBeenCalledWith([camera]);
  // A count of 0 shows that no offline notice is still pending.
  expect([call.view.get().state, vi.getTimerCount()]).toEqual(["disconnected", 0]);
});

test("whoever loses their only microphone is told that they are not heard, until there is one again", async () => {
  const { call, engine, microphone, peerPublishes } = setUp();
  // Silenced before the call connects, so the first notice comes without a "mute" event.
  const source = microphone.getMediaStreamTrack();
  source.muted = true;
  await call.join("room", "audio", 1);
  await peerPublishes();
  expect(call.view.get().errorMsg).toContain("hear you");
  for (const muted of [false, true, false]) {
    source.muted = muted;
    source.dispatchEvent(new Event(muted ? "mute" : "unmute"));
    expect(call.view.get().errorMsg).toEqual(muted ? expect.stringContaining("hear you") : null);
  }

  // Rejects once only: the loss finds no replacement, while the later toggleMute gets one.
  engine.createMicrophoneAudioTrack.mockRejectedValueOnce(new Error("None is left"));
  source.dispatchEvent(new Event("ended"));
  await vi.advanceTimersByTimeAsync(0);
  expect(call.view.get()).toMatchObject({
    state: "connected",
    errorMsg: expect.stringContaining("hear you"),
  });

  call.toggleMute();
  await vi.advanceTimersByTimeAsync(0);
  expect(call.view.get().errorMsg).toBeNull();
});
