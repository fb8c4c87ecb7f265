import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { StandInClient } from "@/platform/rtc/standIn/StandInClient";
import { keepTokenFresh } from "./keepTokenFresh";

const ONE_MINUTE_TOKEN = "room.60";

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, "warn").mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

test.each([
  ["stays for an hour", () => true, true],
  ["stays when two of three requests fail", (request: number) => request % 3 === 0, true],
  ["is put out once the backend refuses for good", (request: number) => request < 5, false],
])("a member with one-minute tokens %s", async (_, isAnswered, stays) => {
  const close = vi.fn();
  const client = new StandInClient("rtc", (_name, { onLive }) => {
    queueMicrotask(onLive);
    return { send() {}, close };
  });
  let requests = 0;
  keepTokenFresh(client, async () => {
    if (!isAnswered(++requests)) throw new Error("No token");
    return ONE_MINUTE_TOKEN;
  });

  await Promise.all([
    client.join("stand-in", "room", ONE_MINUTE_TOKEN, 1),
    vi.advanceTimersByTimeAsync(3_600_000),
  ]);
  expect(close).toHaveBeenCalledTimes(stays ? 0 : 1);
});
