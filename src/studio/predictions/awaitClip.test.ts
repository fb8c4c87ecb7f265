/*
 * Checks how awaitClip ends after a given run of poll replies, with pollPrediction mocked and fake
 * timers in place of the five-second waits. Each character of a replies string is one poll's
 * answer, looked up in REPLIES.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { pollPrediction } from "./api";
import { awaitClip } from "./awaitClip";

vi.mock("./api");

const state = (videoUrl: string | null) => ({
  data: { status: "", videoUrl },
  meta: null,
  error: null,
});
const failure = (code: string) => ({ data: null, meta: null, error: { code, message: code } });
const REPLIES = {
  ".": state(null),
  V: state("clip.mp4"),
  x: failure("NETWORK_ERROR"),
  F: failure("GENERATION_FAILED"),
  N: failure("NOT_FOUND"),
};

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// In the first row, eleven errors, a good reply and four more errors never make twelve in a row,
// so the clip on poll 17 still counts. "N" is forgiven only as the first reply. The empty string
// leaves every poll pending: one first poll and 60 repolls.
test.each([
  ["xxxxxxxxxxx.xxxxV", "ready", 17],
  [".xxxxxxxxxxxx", "unreachable", 13],
  [".F", "failed", 2],
  ["N.V", "ready", 3],
  ["NN", "failed", 2],
  ["", "timedOut", 61],
])("the replies '%s' end as %s after %i polls", async (replies, status, polls) => {
  // The lasting answer once the queued ones are used up.
  const poll = vi.mocked(pollPrediction).mockReset().mockResolvedValue(REPLIES["."]);
  for (const sign of replies)
    poll.mockResolvedValueOnce(new Map(Object.entries(REPLIES)).get(sign) ?? REPLIES["."]);
  // Not awaited here, since it can settle only while the timers run below.
  const outcome = awaitClip("clip", { signal: new AbortController().signal });
  await vi.runAllTimersAsync();
  expect(await outcome).toMatchObject({ status });
  expect(poll).toHaveBeenCalledTimes(polls);
});
