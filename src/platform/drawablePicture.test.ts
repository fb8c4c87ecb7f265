/*
 * Checks that drawablePicture goes by a file's first bytes and not by its declared image type,
 * apart from SVG, which passes by type alone. With createImageBitmap made to reject, a file that
 * needs converting gives null, and one that needs none comes back as the same object.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { drawablePicture } from "./drawablePicture";

test.each([
  ["an animated GIF", "image/gif", "GIF89a......", true],
  ["an animated WebP", "image/webp", "RIFF....WEBPVP8X", true],
  ["a JPEG called PNG", "image/png", "\xff\xd8\xff\xe0....", true],
  ["an SVG", "image/svg+xml", "\xef\xbb\xbf<svg/>", true],
  ["a HEIC called JPEG", "image/jpeg", "\0\0\0\x18ftypheic", false],
  ["a web page called PNG", "image/png", "<!doctype html>", false],
])("where the device reads nothing else, %s counts by what it is", async (_, type, content, isDrawn) => {
  vi.stubGlobal("createImageBitmap", () => Promise.reject(new Error("unreadable")));
  onTestFinished(() => void vi.unstubAllGlobals());
  const bytes = Uint8Array.from(content, (sign) => sign.charCodeAt(0));
  const file = new File([bytes], "picture", { type });
  expect(await drawablePicture(file)).toBe(isDrawn ? file : null);
});
