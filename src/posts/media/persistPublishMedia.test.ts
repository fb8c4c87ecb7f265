/*
 * Checks which addresses need a copy of their file, and how that copy's extension is found.
 */
import { expect, test } from "vitest";
import { extensionFromMime, extensionFromUrl, needsPublishPersist } from "./persistPublishMedia";

// A subdomain of a listed host matches, but "myclips.example" merely ends in the same letters and
// does not.
test.each([
  ["data:image/png;base64,AAAA", true],
  ["https://eu.clips.example/a.mp4", true],
  ["https://myclips.example/a.mp4", false],
  ["not an address", false],
])("%s needs a copy: %s", (address, needed) => {
  expect(needsPublishPersist(address, ["clips.example"])).toBe(needed);
});

test("an extension comes from the path or from the type, without their parameters", () => {
  // The ".png" in the query is ignored, and "JPEG" is only lowercased, not shortened to "jpg".
  expect(extensionFromUrl("https://clips.example/a.JPEG?x=1.png")).toBe("jpeg");
  expect(["video/mp4; codecs=avc1", "audio/mpeg", "image/svg+xml", ""].map(extensionFromMime)).toEqual([
    "mp4",
    "mp3",
    "svg",
    "bin",
  ]);
});
