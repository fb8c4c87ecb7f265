/*
 * Pins how threads and messages are ordered. In the first test the studio thread has the oldest
 * date and still leads, and one time ends in `+00:00` instead of `Z`, a mix that must still be
 * ordered by time.
 */
import { expect, test } from "vitest";
import { mergeMessages, sortThreads } from "./ordering";

test("the video studio stands above newer threads", () => {
  const threads = [
    { type: "ai_call", last_message_at: "2026-02-01T00:00:00Z" },
    { type: "ai_video_studio", last_message_at: "2026-01-01T00:00:00Z" },
    { type: "my_ai", last_message_at: "2026-03-01T00:00:00+00:00" },
  ];
  expect(sortThreads(threads).map(({ type }) => type)).toEqual(["ai_video_studio", "my_ai", "ai_call"]);
});

test("a message that arrives twice is listed once, and equal times keep their order", () => {
  const at = (id: string, second: number, status: string) => ({
    id,
    created_at: `2026-01-01T00:00:0${second}Z`,
    status,
  });
  // By time the input becomes a, c (sending), b, c (sent). The second c overwrites the fields of
  // the first but keeps its place, which gives a, c, b with c marked as sent.
  const merged = mergeMessages([
    at("c", 2, "sending"),
    at("b", 2, "sent"),
    at("a", 1, "sent"),
    at("c", 2, "sent"),
  ]);
  expect(merged).toEqual([at("a", 1, "sent"), at("c", 2, "sent"), at("b", 2, "sent")]);
});
