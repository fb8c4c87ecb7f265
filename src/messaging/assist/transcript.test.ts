import { expect, test } from "vitest";
import { textForms } from "@/core/chat/conventions";
import type { ChatMessage } from "@/core/chat/messages";
import { transcriptLines } from "./transcript";

test("a model reads what a card is, and not its id", () => {
  const said = (content_type: string, content: string | null) =>
    ({ content_type, content, sender_id: "ann", burn: false, metadata: null }) as ChatMessage;
  const messages = [
    said("text", textForms.redPacket("5f3c")),
    said("image", null),
    said("text", "For you!"),
    said("text", "🔥 The code is 4711"),
  ];
  expect(transcriptLines(messages, new Map([["ann", "Ann"]]))).toEqual([
    "Ann: 🧧 Red packet",
    "Ann: 📷 Photo",
    "Ann: For you!",
  ]);
});
