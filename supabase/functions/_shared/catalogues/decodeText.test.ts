/*
 * Checks that decodeText reads the same Chinese word from three encodings, and leaves out a
 * character whose last byte is missing.
 */
import { expect, test } from "vitest";
import { decodeText } from "./decodeText.ts";

test.each([
  ["UTF-8", [0xe4, 0xba, 0xa7, 0xe5, 0x93, 0x81], "产品"],
  ["UTF-8 that is cut off in a character", [0xe4, 0xba, 0xa7, 0xe5, 0x93], "产"],
  ["UTF-16", [0xff, 0xfe, 0xa7, 0x4e, 0xc1, 0x54], "产品"],
  ["GBK", [0xb2, 0xfa, 0xc6, 0xb7], "产品"],
])("reads %s", (_encoding, bytes, text) => {
  expect(decodeText(Uint8Array.from(bytes))).toBe(text);
});
