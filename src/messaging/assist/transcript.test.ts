import { expect, test } from "vitest";
import { textForms } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";
import { transcriptLines } from "./transcript";

const names = new Map([["ann", "Ann"]]);
const said = (content_type: string, content: string | null, created_at = new Date().toISOString()) =>
  ({ content_type, content, created_at, sender_id: "ann", burn: false, metadata: null }) as ChatMessage;

test("a model reads what a card is, and not its id", () => {
  const messages = [
    said("text", textForms.redPacket("5f3c")),
    said("image", null),
    said("text", "For you!"),
    said("text", "🔥 The code is 4711"),
  ];
  expect(transcriptLines(messages, names, 9)).toEqual([
    "Ann: 🧧 Red packet",
    "Ann: 📷 Photo",
    "Ann: For you!",
  ]);
});

test("a model knows on which day a “tomorrow” was said, also of the first message that it reads", () => {
  const messages = [
    said("text", "Hello", "2026-03-01T12:00:00"),
    said("text", "The trip is tomorrow", "2026-03-01T12:01:00"),
    said("text", "Where are you?", "2026-03-02T12:00:00"),
  ];
  expect(transcriptLines(messages, names, 2)).toEqual([
    "[Sunday, March 1, 2026]",
    "Ann: The trip is tomorrow",
    "[Monday, March 2, 2026]",
    "Ann: Where are you?",
  ]);
});
