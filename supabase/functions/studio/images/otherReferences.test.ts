/*
 * Checks which file names `mentionOthers` adds to a prompt.
 */
import { expect, test } from "vitest";
import { mentionOthers } from "./otherReferences.ts";

// "8f3a1c.png" leaves "f a c", without three letters in a row, so it is dropped.
test.each([
  [["red-sofa_2.PNG", null, "IMG_2041.jpg"], ", together with: red sofa"],
  [["茶壶.png", "Screenshot 2026-01-02.png", "oak table.webp"], ", together with: 茶壶, oak table"],
  [["8f3a1c.png", "微信图片_2026.jpg"], ""],
])("the files %j add '%s' to the prompt", (names, mention) => {
  expect(mentionOthers(names)).toBe(mention);
});
