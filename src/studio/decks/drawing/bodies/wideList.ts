/*
 * Splits the points, in their order, over two columns and sets both in the largest size that fits.
 * Other layouts turn to it when their words get too small, so it has no further fallback. A single
 * point gets the full width.
 */
import { type Box, bulletIndent, commonSize, heightNeeded } from "../Canvas";
import { LEAST_POINT_SIZE } from "../fitting";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { ROUND_BULLET } from "../typography";
import { gridOf } from "./grid";
import { inOneLine } from "./pointText";

const LARGEST = 24;

/** Points that are too long for any other layout: from side to side, in two columns of like height. */
export function drawWideList({ canvas, spec, palette }: Sheet, area: Box) {
  const lines = pointsOf(spec).map((point) => inOneLine(point, palette.accent_primary));
  const columns = gridOf(Math.min(2, lines.length), area, 2, 0.5);
  const width = (columns[0]?.[2] ?? 0) - bulletIndent(LARGEST);
  const heightOf = (parts: (typeof lines)[]) =>
    Math.max(...parts.map((part) => heightNeeded(part, width, LEAST_POINT_SIZE)));
  // Tries each split that leaves the first column a point, and takes the one whose taller column
  // is lowest. Heights of 1, 1 and 3 give 5, 3 or 4, gaps aside, so two points stand against one.
  // At index 0, -0 falls back to undefined, which keeps the whole list.
  const [parts = []] = lines
    .map((_, index) => [lines.slice(0, -index || undefined), lines.slice(lines.length - index)])
    .toSorted((a, b) => heightOf(a) - heightOf(b));
  const size = commonSize(
    columns.map(([, , , height], index) => ({ paragraphs: parts[index] ?? [], box: [0, 0, width, height] })),
    LARGEST,
  );
  for (const [index, column] of columns.entries())
    canvas.paragraphs(parts[index] ?? [], column, { size, color: palette.fg_primary, bullet: ROUND_BULLET });
}
