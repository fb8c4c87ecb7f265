/*
 * Works out from the "meta" box alone which byte ranges of the file hold descriptions. One table
 * gives the ids of the items that are Exif or "mime", another gives the extents of every item, and
 * the two are joined by id. Positions within `meta` count from the start of the box, header
 * included, while the places returned count from the start of the file.
 */
import { type Box, boxesIn, type Place } from "./boxes";
import { type Bytes, textAt, viewOf } from "./bytes";

/** Where in the file a HEIC or AVIF picture keeps its Exif and XMP blocks. Null for the "meta" box of a video. */
export function descriptionsIn(meta: Bytes, { start, body }: Box): Place[] | null {
  // It begins with a version.
  const boxes = boxesIn(meta, body - start + 4);
  const find = (type: string) => boxes.find((box) => box.type === type);
  const [names, places, data] = [find("iinf"), find("iloc"), find("idat")];
  if (!names || !places) return null;
  const described = descriptionIds(meta, names);
  return placesOf(meta, places)
    .filter(({ id }) => described.has(id))
    .map(({ isInside, offset, length }) => ({
      start: offset + (isInside ? start + (data?.body ?? 0) : 0),
      length,
    }));
}

function descriptionIds(meta: Bytes, { body, end }: Box) {
  const view = viewOf(meta);
  const ids = new Set<number>();
  // Version 0 counts the entries in two bytes, later ones in four, which with the four bytes of
  // version and flags makes 6 or 8 to skip.
  for (const entry of boxesIn(meta, body + (view.getUint8(body) === 0 ? 6 : 8), end)) {
    const isLong = view.getUint8(entry.body) === 3;
    const id = isLong ? view.getUint32(entry.body + 4) : view.getUint16(entry.body + 4);
    // Between id and type lie two more bytes: 4 + 2 + 2 = 8 with a short id, 4 + 4 + 2 = 10 with a
    // long one.
    const type = textAt(meta, entry.body + (isLong ? 10 : 8));
    if (type === "Exif" || type === "mime") ids.add(id);
  }
  return ids;
}

/** Every extent of every item. The widths of the figures stand at the beginning. */
function placesOf(meta: Bytes, { body }: Box) {
  const view = viewOf(meta);
  let at = body + 4;
  // Reads a big-endian figure and moves on, so the order of the calls is the layout of the table.
  // A width of 0 gives 0 and moves nothing. Multiplying, unlike shifting, also copes with figures
  // beyond 32 bits.
  const read = (width: number) => {
    let value = 0;
    for (const end = at + width; at < end; at++) value = value * 256 + view.getUint8(at);
    return value;
  };

  const version = view.getUint8(body);
  const [widths, moreWidths] = [read(1), read(1)];
  // Two widths share a byte: 0x44 means four bytes each for offset and length.
  const [offsetWidth, lengthWidth, baseWidth] = [widths >> 4, widths & 15, moreWidths >> 4];
  const indexWidth = version === 0 ? 0 : moreWidths & 15;
  const idWidth = version === 2 ? 4 : 2;
  const places: { id: number; isInside: boolean; offset: number; length: number }[] = [];
  for (let items = read(idWidth); items > 0; items--) {
    const id = read(idWidth);
    // Version 0 lacks this field, so the comparison must come before the read. A 1 says that
    // offsets count from the content of "idat".
    const isInside = version !== 0 && (read(2) & 15) === 1;
    read(2);
    const base = read(baseWidth);
    for (let extents = read(2); extents > 0; extents--) {
      read(indexWidth);
      places.push({ id, isInside, offset: base + read(offsetWidth), length: read(lengthWidth) });
    }
  }
  return places;
}
