import { type Bytes, textAt } from "./bytes";

const EXTENSION = 0x21;
const IMAGE = 0x2c;
const END = 0x3b;
const COMMENT = 0xfe;
const APPLICATION = 0xff;

/** What applications add that the picture is drawn with: how often it repeats, and its colours. */
const DRAWN_WITH = ["NETSCAPE", "ANIMEXTS", "ICCRGBG1"];

const paletteLength = (flags = 0) => (flags & 0x80 ? 3 * 2 ** ((flags & 7) + 1) : 0);

const isDescription = (block: Bytes) =>
  block[0] === EXTENSION &&
  (block[1] === COMMENT || (block[1] === APPLICATION && !DRAWN_WITH.includes(textAt(block, 3, 8))));

export function stripGif(bytes: Bytes): Bytes[] {
  let at = 13 + paletteLength(bytes[10]);
  const kept = [bytes.subarray(0, at)];
  while (bytes[at] === EXTENSION || bytes[at] === IMAGE) {
    const start = at;
    at += bytes[start] === IMAGE ? 11 + paletteLength(bytes[start + 9]) : 2;
    // The content comes in pieces, each behind its length, up to an empty one.
    for (let length = bytes[at]; length; length = bytes[at]) at += 1 + length;
    at++;
    const block = bytes.subarray(start, at);
    if (!isDescription(block)) kept.push(block);
  }
  return [...kept, new Uint8Array([END])];
}
