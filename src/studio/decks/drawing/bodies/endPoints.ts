/*
 * Measures the columns of a first or last slide before it draws them, since points that would get
 * too small go to the wide list on the same canvas. Figures share one size and height across the
 * columns, and so do the words.
 */
import { type Box, commonSize } from "../Canvas";
import { LEAST_POINT_SIZE } from "../fitting";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { figureRow } from "./figureRow";
import { gridOf } from "./grid";
import { headed, withoutFigure } from "./pointText";
import { drawWideList } from "./wideList";

const GAP = 0.4;

/** The points of a first or last slide, in columns under lines, with their figures large. */
export function drawEndPoints(sheet: Sheet, area: Box) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  // Without points there is no column to measure.
  if (points.length === 0) return;
  const columns = gridOf(points.length, area, points.length, GAP);
  const figures = figureRow(points, columns[0]?.[2] ?? 0, 40);
  const cells = columns.flatMap(([x, y, w, h], index) => {
    const point = points[index];
    if (!point) return [];
    // Only a point with a figure or unit makes room for it; the words of others start right under
    // the line. The figure's box begins at 0.1, so 0.12 keeps the words clear of it.
    const top = 0.12 + (point.figure || point.unit ? figures.height : 0);
    const box: Box = [x, y + top, w, h - top];
    return { point, line: [x, y, w, 0.03] as Box, box, words: headed(withoutFigure(point)) };
  });
  const size = commonSize(
    cells.map(({ words, box }) => ({ paragraphs: words, box })),
    22,
  );
  if (size < LEAST_POINT_SIZE) return drawWideList(sheet, area);
  for (const { point, line, box, words } of cells) {
    const [x, y, w] = line;
    canvas.rect(line, palette.accent_primary);
    figures.draw(canvas, point, [x, y + 0.1, w, figures.height], { color: palette.accent_primary });
    canvas.paragraphs(words, box, { size, color: palette.fg_primary });
  }
}
