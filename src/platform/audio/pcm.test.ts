/*
 * Checks the byte order and clamping of the packed samples, and the length and timing of the
 * resampled ones.
 */
import { expect, test } from "vitest";
import { floatToPcm16Base64, resampleTo16k } from "./pcm";

test("samples become clamped little-endian 16-bit values", () => {
  const bytes = [...atob(floatToPcm16Base64(Float32Array.of(0, 1, -1, 1.5)))].map((byte) =>
    byte.charCodeAt(0),
  );
  expect(bytes).toEqual([0x00, 0x00, 0xff, 0x7f, 0x00, 0x80, 0xff, 0x7f]);
});

test.each([
  [48_000, 1365],
  [44_100, 1486],
  [16_000, 4096],
])("a block at %i Hz gives %i samples on the same line", (rate, length) => {
  // Each sample holds its own index, so a resampled value tells its place in the input: at 48 kHz,
  // output 101 reads 303.
  const ramp = Float32Array.from({ length: 4096 }, (_, index) => index);
  const resampled = resampleTo16k(ramp, rate);
  expect(resampled).toHaveLength(length);
  expect(resampled[101]).toBeCloseTo((101 * rate) / 16_000, 3);
});
