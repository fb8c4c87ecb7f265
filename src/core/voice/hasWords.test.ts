/*
 * Bracketed noises and bare punctuation are no speech, but digits or letters outside brackets are.
 */
import { expect, test } from "vitest";
import { hasWords } from "./hasWords";

test.each([
  ["(laughs) [keyboard typing]", false],
  ["（音乐）。", false],
  ["...", false],
  ["(212) 555 0100", true],
  ["(laughs) Yes!", true],
  ["好。", true],
])("%s is speech: %s", (phrase, isSpeech) => {
  expect(hasWords(phrase)).toBe(isSpeech);
});
