/*
 * Checks that agreement starts the video, while agreement with a further change does not.
 */
import { expect, test } from "vitest";
import { startsVideo } from "./patterns";

test.each([
  ["开始", true],
  ["可以，开始吧！", true],
  ["Great, let's go", true],
  ["好的，再加一只狗", false],
])("%s starts the video: %s", (text, starts) => {
  expect(startsVideo(text)).toBe(starts);
});
