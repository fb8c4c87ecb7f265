/*
 * Checks that an action emitted before anyone listens is replayed to the first lasting listener,
 * unless it is too old.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { emitIncomingCallAction, onIncomingCallAction } from "./incomingCallActions";

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal("window", new EventTarget());
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const accept = (callId: string) => emitIncomingCallAction({ action: "accept", callId });

test.each([
  [10_000, ["later", "live"]],
  [30_000, ["live"]],
])("a host that starts listening %i ms after two early actions hears %j", (delay, expected) => {
  const heard: string[] = [];
  const listen = () => onIncomingCallAction(({ callId }) => heard.push(callId));
  accept("earlier");
  // Replaces "earlier", since the buffer holds one action. After 30,000 ms it is dropped too: its
  // age must be below the window.
  accept("later");
  vi.advanceTimersByTime(delay);

  const leaveAtOnce = listen();
  // Leaving cancels the replay before its timer runs, so the buffer stays full for the next
  // listener.
  leaveAtOnce();
  const stop = listen();
  vi.runAllTimers();
  accept("live");
  stop();

  expect(heard).toEqual(expected);
});
