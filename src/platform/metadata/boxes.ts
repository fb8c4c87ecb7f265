import { type Bytes, bytesOf, textAt, viewOf } from "./bytes";

/** A part of an MP4, MOV, HEIC or AVIF file. `body` is where its content starts. */
export interface Box {
  type: string;
  start: number;
  body: number;
  end: number;
}

/** Where in a file something lies. */
export interface Place {
  start: number;
  length: number;
}

/** Long boxes say 1 and give their size behind the type; the last may say 0 and reach to the end. */
function readBox(header: Bytes, start: number, limit: number): Box | null {
  if (header.length < 8) return null;
  const view = viewOf(header);
  const short = view.getUint32(0);
  const isLong = short === 1 && header.length >= 16;
  const size = isLong ? Number(view.getBigUint64(8)) : short || limit - start;
  const body = start + (isLong ? 16 : 8);
  const end = start + size;
  return end < body || end > limit ? null : { type: textAt(header, 4), start, body, end };
}

export function boxesIn(bytes: Bytes, from = 0, limit = bytes.length): Box[] {
  const boxes: Box[] = [];
  for (let at = from; at < limit; at = boxes.at(-1)?.end ?? limit) {
    const box = readBox(bytes.subarray(at, Math.min(at + 16, limit)), at, limit);
    if (!box) break;
    boxes.push(box);
  }
  return boxes;
}

/** The outermost boxes. A video's content, which may be large, is not read. */
export async function boxesOfFile(file: Blob): Promise<Box[]> {
  const boxes: Box[] = [];
  for (let at = 0; at < file.size; at = boxes.at(-1)?.end ?? file.size) {
    const box = readBox(await bytesOf(file.slice(at, at + 16)), at, file.size);
    if (!box) break;
    boxes.push(box);
  }
  return boxes;
}
