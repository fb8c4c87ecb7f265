/*
 * Checks how `describeUpload` derives kind, extension and title from a file's name and type,
 * including names without a usable ending.
 */
import { expect, test } from "vitest";
import { describeUpload } from "./uploadNames";

// The last row has 61 emoji, so a cut by UTF-16 units would fail it.
test.each([
  ["clip.final.mp4", "video/mp4", "video", "mp4", "clip.final"],
  ["notes", "", "text", "bin", "notes"],
  ["song.", "audio/mpeg", "audio", "bin", "song"],
  ["a.png?x#y", "image/png", "image", "bin", "a"],
  [`${"🌄".repeat(61)}.png`, "image/png", "image", "png", "🌄".repeat(60)],
])("%s of type %j", (name, type, kind, extension, title) => {
  expect(describeUpload({ name, type })).toEqual({ kind, extension, title });
});
