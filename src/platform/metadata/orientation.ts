const ORIENTATION = 0x0112;

/** How an Exif block, which is a small TIFF file, says that the picture is to be turned. 1 is upright or unknown. */
export function orientationOf(exif: Uint8Array): number {
  const view = new DataView(exif.buffer, exif.byteOffset, exif.byteLength);
  try {
    const littleEndian = view.getUint16(0) === 0x4949;
    const directory = view.getUint32(4, littleEndian);
    const entries = view.getUint16(directory, littleEndian);
    for (let entry = directory + 2; entry < directory + 2 + entries * 12; entry += 12) {
      if (view.getUint16(entry, littleEndian) === ORIENTATION)
        return view.getUint16(entry + 8, littleEndian) || 1;
    }
  } catch {
    // It ends too soon.
  }
  return 1;
}

/** An Exif block that says nothing else. */
export const exifOf = (orientation: number) =>
  new Uint8Array([
    ...[0x4d, 0x4d, 0, 42, 0, 0, 0, 8],
    ...[0, 1, ORIENTATION >> 8, ORIENTATION & 0xff, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0],
    ...[0, 0, 0, 0],
  ]);
