import { type Bytes, viewOf } from "./bytes";

/** What the picture shows, who made it, when and with what, and whole blocks of XMP, IPTC and Photoshop. */
const DESCRIBING = [269, 270, 271, 272, 285, 305, 306, 315, 316, 700, 33432, 33723, 34377, 37724];
/** Exif and the place: directories of their own. */
const DIRECTORIES = [34665, 34853, 40965];

/** The bytes of one value, by its type. */
const WIDTHS = [0, 1, 1, 2, 4, 8, 1, 1, 2, 4, 8, 4, 8];

/** A field may stand anywhere in the file and is found by its place, so what goes is overwritten. */
export function stripTiff(bytes: Bytes): Bytes[] {
  const view = viewOf(bytes);
  const littleEndian = view.getUint16(0) === 0x4949;
  const shortAt = (at: number) => view.getUint16(at, littleEndian);
  // BigTIFF has wider fields.
  if (shortAt(2) !== 42) return [bytes];
  const longAt = (at: number) => view.getUint32(at, littleEndian);

  /** Gives the place of the next page's directory, or 0. */
  function clear(directory: number, isWhole = false): number {
    const end = directory + 2 + shortAt(directory) * 12;
    const next = longAt(end);
    let kept = directory + 2;
    for (let field = kept; field < end; field += 12) {
      const [tag, value] = [shortAt(field), longAt(field + 8)];
      const length = (WIDTHS[shortAt(field + 2)] ?? 0) * longAt(field + 4);
      if (DIRECTORIES.includes(tag)) clear(value, true);
      else if (isWhole || DESCRIBING.includes(tag)) {
        if (length > 4) bytes.fill(0, value, value + length);
      } else {
        bytes.copyWithin(kept, field, field + 12);
        kept += 12;
      }
    }
    bytes.fill(0, kept, end + 4);
    view.setUint16(directory, (kept - directory - 2) / 12, littleEndian);
    view.setUint32(kept, next, littleEndian);
    return next;
  }

  const cleared = new Set<number>();
  for (let page = longAt(4); page && !cleared.has(page); page = clear(page)) cleared.add(page);
  return [bytes];
}
