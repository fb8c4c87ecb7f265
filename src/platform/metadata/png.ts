import { type Bytes, textAt, viewOf } from "./bytes";
import { exifOf, orientationOf } from "./orientation";

/** Critical chunks begin with a capital letter. The others here carry colours, transparency and animation. */
const DRAWN_WITH = /^([A-Z]|iCCP|sRGB|gAMA|cHRM|cICP|mDC|cLL|sBIT|bKGD|tRNS|hIST|pHYs|sPLT|acTL|fcTL|fdAT)/;

export function stripPng(bytes: Bytes): Bytes[] {
  const view = viewOf(bytes);
  const kept = [bytes.subarray(0, 8)];
  for (let at = 8, type = ""; at + 12 <= bytes.length && type !== "IEND"; ) {
    const end = at + 12 + view.getUint32(at);
    type = textAt(bytes, at + 4);
    if (DRAWN_WITH.test(type)) kept.push(bytes.subarray(at, end));
    else if (type === "eXIf") kept.push(...orientationChunk(bytes.subarray(at + 8, end - 4)));
    at = end;
  }
  return kept;
}

function orientationChunk(exif: Bytes): Bytes[] {
  const orientation = orientationOf(exif);
  if (orientation === 1) return [];
  const block = exifOf(orientation);
  const chunk = new Uint8Array(block.length + 12);
  chunk.set(new TextEncoder().encode("eXIf"), 4);
  chunk.set(block, 8);
  viewOf(chunk).setUint32(0, block.length);
  viewOf(chunk).setUint32(block.length + 8, checksum(chunk.subarray(4, block.length + 8)));
  return [chunk];
}

/** CRC-32, bit by bit: it is only ever asked for a few bytes. */
function checksum(bytes: Uint8Array): number {
  let sum = 0xffffffff;
  for (const byte of bytes) {
    sum ^= byte;
    for (let bit = 0; bit < 8; bit++) sum = (sum >>> 1) ^ (sum & 1 ? 0xedb88320 : 0);
  }
  return ~sum >>> 0;
}
