/*
 * Paints the path of a QR code into RGBA pixels and expects a decoder to read the same text back.
 */
import decodeQR from "qr/decode.js";
import { expect, test } from "vitest";
import { qrShape } from "./qrShape";

const SCALE = 4;
const MARGIN = 4;

test("a scanner reads the drawn code", () => {
  const text = "https://example.com/join?ref=10001&name=小雨";
  const { side, path } = qrShape(text);

  const width = (side + 2 * MARGIN) * SCALE;
  // Pixel 16 gives 16 / 4 - 4 = module 0; pixel 15 gives -1, which is margin and matches no
  // square.
  const moduleAt = (pixel: number) => Math.floor(pixel / SCALE) - MARGIN;
  const data = Uint8Array.from({ length: width * width * 4 }, (_, byte) => {
    const pixel = Math.floor(byte / 4);
    // The closing "h" keeps row 2 from matching row 23.
    const isDark = path.includes(`M${moduleAt(pixel % width)} ${moduleAt(pixel / width)}h`);
    // Every fourth byte is alpha and stays opaque.
    return isDark && byte % 4 < 3 ? 0 : 255;
  });

  expect(decodeQR({ width, height: width, data })).toBe(text);
});
