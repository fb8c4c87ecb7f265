/*
 * Checks the timeline's merge rules through its public methods, comparing the contents listed
 * after cached rows, reads, live inserts, updates and clears meet. Every row falls within the same
 * millisecond, so the expected order rests on the microseconds; falling back to the ids would
 * reverse it.
 */
import { expect, test } from "vitest";
import type { ChatMessage } from "@/core/chat/messages";
import { createTimeline, type Timeline } from "./timeline";

/** Rows a microsecond apart, whose ids sort the other way round. */
const row = (order: number, content = `m${order}`): ChatMessage => ({
  id: `id-${9 - order}`,
  conversation_id: "chat",
  sender_id: "ann",
  content_type: "text",
  content,
  media_url: null,
  metadata: null,
  burn: false,
  burn_at: null,
  burn_ttl_seconds: null,
  deleted_at: null,
  created_at: `2020-01-01T10:00:00.00000${order}+00:00`,
});

const shown = (timeline: Timeline) => timeline.get().map(({ content }) => content);

test("what arrives live during a read outlasts it, and rows that only the cache knew do not", () => {
  const timeline = createTimeline([row(1), row(3)]);
  const finishRead = timeline.beginRead();
  timeline.insert(row(6));
  timeline.insert(row(5));
  // Row 4 is not listed yet, so this update is only remembered for the read under way, where it
  // replaces the shorter "gro".
  timeline.update(row(4, "grown"));
  finishRead([row(5), row(4, "gro"), row(3)]);

  // The read confirmed m3, but m1 came from the cache alone and is dropped.
  expect(shown(timeline)).toEqual(["m3", "grown", "m5", "m6"]);
});

test("only a changed row gets a new identity, and a late insert does not undo an update", () => {
  const timeline = createTimeline();
  timeline.beginRead()([row(2), row(1)]);
  const before = timeline.get();
  timeline.beginRead()([row(2), row(1)]);
  expect(timeline.get()).toBe(before);

  timeline.update(row(2, "grown"));
  // Insert skips an id that is already listed, so the older content of row 2 is ignored.
  timeline.insert(row(2));
  expect(timeline.get()[0]).toBe(before[0]);
  expect(shown(timeline)).toEqual(["m1", "grown"]);
});

test("an answer that is drawn while it arrives does not fall back to what is stored of it", () => {
  const timeline = createTimeline();
  const answer = (content: string) => ({ ...row(1, content), content_type: "ai" as const });
  timeline.insert(answer("The sky"));
  timeline.update(answer("The sky is blue."));
  timeline.update(answer("The sky is"));
  // A stored text that is a beginning of the listed one keeps the listed one, in a read as in an
  // update.
  timeline.beginRead()([answer("The sky")]);
  expect(shown(timeline)).toEqual(["The sky is blue."]);

  timeline.update(answer("The sky is blue. Or red."));
  expect(shown(timeline)).toEqual(["The sky is blue. Or red."]);
});

test("clearing also hides older rows that are reported later", () => {
  const timeline = createTimeline([row(1), row(3), row(4)]);
  timeline.clear(row(3).created_at);
  // Row 2 lies before the mark at row 3, which itself counts as cleared, so only m4 remains.
  timeline.insert(row(2));
  expect(shown(timeline)).toEqual(["m4"]);
});
