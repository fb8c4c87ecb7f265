/*
 * Checks that telling a video from other files and choosing how to play it are separate decisions.
 */
import { expect, test } from "vitest";
import { detectVideoKind, isVideoAddress } from "./mediaAddress";

// An ending inside the query is enough to count as a video, but only a path ending in .m3u8 makes
// it "hls".
test.each([
  ["https://a.example/live.M3U8?token=1#t", true, "hls"],
  ["https://a.example/clip.mkv#t=3", true, "direct"],
  ["https://a.example/play?list=a.m3u8", true, "direct"],
  ["https://a.example/clip.mp4.png", false, "direct"],
  ["https://a.example/stream", false, "direct"],
])("%s: a video is %s, played %s", (address, isVideo, kind) => {
  expect([isVideoAddress(address), detectVideoKind(address)]).toEqual([isVideo, kind]);
});
