import { type Bytes, textAt, viewOf } from "./bytes";
import { exifOf, orientationOf } from "./orientation";

const END_OF_IMAGE = 0xd9;
const START_OF_SCAN = 0xda;
const EXIF = 0xe1;
const COMMENT = 0xfe;

/** What the application segments hold that the picture is drawn with, by marker. */
const DRAWN_WITH: Partial<Record<number, string>> = { 224: "JFIF", 226: "ICC_PROFILE", 238: "Adobe" };

const isApplication = (marker: number) => marker >= 0xe0 && marker <= 0xef;

/** Where the next marker stands. Inside a scan, 0xff is followed by 0 or by a restart marker. */
function findMarker(bytes: Bytes, from: number): number {
  for (let at = bytes.indexOf(0xff, from); at >= 0; at = bytes.indexOf(0xff, at + 1)) {
    const next = bytes[at + 1] ?? 0;
    if (next !== 0 && next !== 0xff && !(next >= 0xd0 && next <= 0xd7)) return at;
  }
  return bytes.length;
}

/** Whatever follows the image goes too: phones append a clip or further pictures, with metadata of their own. */
export function stripJpeg(bytes: Bytes): Bytes[] {
  const view = viewOf(bytes);
  const kept = [bytes.subarray(0, 2)];
  let at = findMarker(bytes, 2);
  while (at + 4 <= bytes.length) {
    const marker = view.getUint8(at + 1);
    if (marker === END_OF_IMAGE) break;
    const end = at + 2 + view.getUint16(at + 2);
    const segment = bytes.subarray(at, end);
    if (marker === EXIF && textAt(segment, 4) === "Exif") kept.push(...orientationSegment(segment));
    else if (isApplication(marker)) {
      const content = DRAWN_WITH[marker];
      if (content && textAt(segment, 4, content.length) === content) kept.push(segment);
    } else if (marker !== COMMENT) kept.push(segment);

    at = findMarker(bytes, end);
    if (marker === START_OF_SCAN) kept.push(bytes.subarray(end, at));
  }
  kept.push(new Uint8Array([0xff, END_OF_IMAGE]));
  return kept;
}

function orientationSegment(exif: Bytes): Bytes[] {
  const orientation = orientationOf(exif.subarray(10));
  if (orientation === 1) return [];
  const block = exifOf(orientation);
  return [new Uint8Array([0xff, EXIF, 0, 8 + block.length, ...exif.subarray(4, 10), ...block])];
}
