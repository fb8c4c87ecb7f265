/*
 * Copies the chunks that the picture needs into a new list and reduces an Exif block to its
 * orientation. The header and the flags of VP8X are changed after they have joined the list, which
 * works because the list holds the same memory. The input stays untouched, as slice() copies.
 */
import { type Bytes, textAt, viewOf } from "./bytes";
import { exifOf, orientationOf } from "./orientation";

const DRAWN_WITH = ["VP8X", "VP8 ", "VP8L", "ALPH", "ANIM", "ANMF", "ICCP"];
const HAS_EXIF = 0b1000;
const HAS_XMP = 0b0100;

export function stripWebp(bytes: Bytes): Bytes[] {
  const view = viewOf(bytes);
  const header = bytes.slice(0, 12);
  const kept = [header];
  let flags: Bytes | undefined;
  for (let at = 12; at + 8 <= bytes.length; ) {
    const size = view.getUint32(at + 4, true);
    // Chunks begin at even places.
    const end = at + 8 + size + (size % 2);
    const type = textAt(bytes, at);
    const chunk = bytes.slice(at, end);
    if (type === "VP8X") {
      flags = chunk.subarray(8, 9);
      // Both are cleared at first, 0b101100 becoming 0b100000. The Exif flag returns below only if
      // an orientation is kept.
      flags[0] = (flags[0] ?? 0) & ~(HAS_EXIF | HAS_XMP);
    }
    if (DRAWN_WITH.includes(type)) kept.push(chunk);
    // Without a VP8X chunk before it there is no flag to announce the block, so it is dropped
    // whole.
    if (type === "EXIF" && flags) {
      const orientation = orientationOf(withoutPrefix(chunk.subarray(8)));
      if (orientation !== 1) {
        kept.push(exifChunk(orientation));
        flags[0] = (flags[0] ?? 0) | HAS_EXIF;
      }
    }
    at = end;
  }
  // The size in the header leaves out its own first 8 bytes, hence the sum begins at -8.
  viewOf(header).setUint32(
    4,
    kept.reduce((sum, part) => sum + part.length, -8),
    true,
  );
  return kept;
}

/** Some writers begin the block as JPEG does. */
const withoutPrefix = (exif: Bytes) => (textAt(exif, 0) === "Exif" ? exif.subarray(6) : exif);

/**
 * The block has 26 bytes, an even number, so no padding follows.
 */
function exifChunk(orientation: number): Bytes {
  const block = exifOf(orientation);
  const chunk = new Uint8Array(8 + block.length);
  chunk.set(new TextEncoder().encode("EXIF"));
  viewOf(chunk).setUint32(4, block.length, true);
  chunk.set(block, 8);
  return chunk;
}
