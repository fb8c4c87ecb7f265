/*
 * Checks which platforms a draft leads to: publish words win over the first wish, words without a
 * platform fall through to it, and a null draft gives YouTube.
 */
import { expect, test } from "vitest";
import { wishedPlatforms } from "./wishedPlatforms";

test.each([
  [{ wish: { words: "Make a video for Instagram about silk threads" } }, ["instagram"]],
  [
    { wish: { words: "帮我做一个发到Instagram的视频" }, publish_words: "share it on tiktok and Facebook" },
    ["tiktok", "facebook"],
  ],
  [{ wish: { words: "an instagram video" }, publish_words: "发布吧" }, ["instagram"]],
  [null, ["youtube"]],
])("after %j the ticks are %j", (draft, platforms) => {
  expect(wishedPlatforms(draft)).toEqual(platforms);
});
