/*
 * Checks the chosen gate for pairs of text and server intent: the server's register wins,
 * otherwise a keyword in the text does, and with neither there is no gate.
 */
import { expect, test } from "vitest";
import { detectGuestIntent, pickSoftGate } from "./softGate";

test.each([
  ["draw me, then sign up", "chat", "image"],
  ["SIGN UP", "video", "register"],
  ["帮我配音", "image", "voice"],
  ["我要註冊", "chat", "register"],
  ["a logo, please", "register", "register"],
  ["a cat in oils", "image", "image"],
  ["how are you?", "chat", undefined],
])("%j with the server's intent %s gives the gate %s", (text, serverIntent, gate) => {
  expect(pickSoftGate(serverIntent, detectGuestIntent(text))).toBe(gate);
});
