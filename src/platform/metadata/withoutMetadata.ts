import { boxesOfFile, type Place } from "./boxes";
import { type Bytes, bytesOf, textAt } from "./bytes";
import { stripGif } from "./gif";
import { descriptionsIn } from "./heic";
import { stripJpeg } from "./jpeg";
import { clearMovie, free } from "./movie";
import { stripPng } from "./png";
import { stripTiff } from "./tiff";
import { stripWebp } from "./webp";

/**
 * The same picture or video without what was noted about it, such as the place where it was taken. It keeps its
 * orientation and colours, and is not encoded again. Any other file, and one that cannot be read, comes back as it is.
 */
export async function withoutMetadata(file: File): Promise<File> {
  try {
    const parts = await strip(file);
    return parts ? new File(parts, file.name, { type: file.type, lastModified: file.lastModified }) : file;
  } catch (error) {
    console.warn("[platform/metadata] a file keeps its metadata:", error);
    return file;
  }
}

/** What a film or a HEIC picture may begin with. */
const FIRST_BOXES = ["ftyp", "moov", "wide", "mdat", "free", "skip", "pnot"];

async function strip(file: File): Promise<BlobPart[] | null> {
  const head = await bytesOf(file.slice(0, 12));
  if (head[0] === 0xff && head[1] === 0xd8) return stripJpeg(await bytesOf(file));
  if (textAt(head, 1, 3) === "PNG") return stripPng(await bytesOf(file));
  if (textAt(head, 0) === "RIFF" && textAt(head, 8) === "WEBP") return stripWebp(await bytesOf(file));
  if (textAt(head, 0) === "GIF8") return stripGif(await bytesOf(file));
  // Other files that begin like one are a camera's raw pictures, which are developed with their metadata.
  if (file.type === "image/tiff") return stripTiff(await bytesOf(file));
  if (FIRST_BOXES.includes(textAt(head, 4))) return stripBoxes(file);
  return null;
}

/** Descriptions, and the clip that a phone adds to a picture, which has its own. */
const DESCRIBING = ["meta", "uuid", "udta", "mpvd"];

/** What is cleared keeps its length, since such a file finds its contents by their place. */
async function stripBoxes(file: File): Promise<BlobPart[]> {
  const changes: { start: number; bytes: Bytes }[] = [];
  const clear = (places: Place[]) =>
    changes.push(...places.map(({ start, length }) => ({ start, bytes: new Uint8Array(length) })));
  for (const box of await boxesOfFile(file)) {
    if (box.type !== "moov" && !DESCRIBING.includes(box.type)) continue;
    const bytes = await bytesOf(file.slice(box.start, box.end));
    const [header, end] = [box.body - box.start, bytes.length];
    const blocks = box.type === "meta" && descriptionsIn(bytes, box);
    if (blocks) {
      clear(blocks);
      continue;
    }
    if (box.type === "moov") clear(clearMovie(bytes, header));
    else free(bytes, { type: box.type, start: 0, body: header, end });
    changes.push({ start: box.start, bytes });
  }

  let at = 0;
  const parts = changes
    .sort((a, b) => a.start - b.start)
    .flatMap(({ start, bytes }) => {
      const before = file.slice(at, start);
      at = start + bytes.length;
      return [before, bytes];
    });
  return [...parts, file.slice(at)];
}
