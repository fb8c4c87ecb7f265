import encodeQR from "qr";

/**
 * The dark modules of a QR code as an SVG path, in a square of `side` units without a margin.
 * A canvas draws it with `fill(new Path2D(path))`.
 */
export function qrShape(text: string): { side: number; path: string } {
  // The encoder insists on a margin, which is cut off again.
  const rows = encodeQR(text, "raw", { ecc: "medium", border: 1 }).slice(1, -1);
  const squares = rows.flatMap((row, y) =>
    row.slice(1, -1).map((dark, x) => (dark ? `M${x} ${y}h1v1h-1z` : "")),
  );
  return { side: rows.length, path: squares.join("") };
}
