/*
 * Checks which message newestText picks from a mixed list.
 */
import { expect, test } from "vitest";
import type { ChatMessage } from "@/core/chat/messages";
import { newestText } from "./newestText";

const row = (content_type: ChatMessage["content_type"], content: string, burn = false) =>
  ({ content_type, content, burn }) as ChatMessage;

test("what burns and the data of cards are passed over", () => {
  // Oldest first. From the end, both card types, the red packet and the burning text are skipped,
  // and "Worth keeping" ends the search before "Old".
  const messages = [
    row("text", "Old"),
    row("ai", "Worth keeping"),
    row("text", "secret", true),
    row("text", "🧧RP::1"),
    row("flow_state", "{}"),
    row("intent", '{"intent":"platform.introduction"}'),
  ];
  expect(newestText(messages)).toBe("Worth keeping");
});
