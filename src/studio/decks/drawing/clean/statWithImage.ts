/*
 * Draws a framed picture on the left and the points on the right, past an upright line. If the
 * points open with a figure, it goes on top with its words beneath, and the other points fill what
 * is left.
 */
import { figureRow } from "../bodies/figureRow";
import { drawPointList, leadingFigure } from "../bodies/pointText";
import type { Picture } from "../picture";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { ROUND_BULLET } from "../typography";
import { drawFramedImage } from "./parts";

/** A picture, and beside it the points. A figure that they begin with is set large. */
export function statWithImage(sheet: Sheet, picture: Picture) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const lead = leadingFigure(points);
  const list = { size: 26, bullet: ROUND_BULLET };
  drawFramedImage(sheet, picture, [0.6, 2, 5.5, 4.9]);
  canvas.rect([6.4, 2, 0.02, 4.9], palette.accent_primary);
  if (!lead) return drawPointList(sheet, points, [6.8, 2.1, 5.933, 4.7], list);
  const figure = figureRow([lead.first], 5.933, 66);
  const top = 2 + figure.height + 0.05;
  figure.draw(canvas, lead.first, [6.8, 2, 5.933, figure.height], { color: palette.accent_primary });
  canvas.text(lead.words, [6.8, top, 5.933, 0.8], {
    size: 22,
    color: palette.fg_muted,
  });
  // The list always ends at 6.9, level with the picture's foot. A figure 1.1 high puts top at
  // 3.15, and the list runs from 4.1 for 2.8.
  if (lead.others.length > 0) drawPointList(sheet, lead.others, [6.8, top + 0.95, 5.933, 5.95 - top], list);
}
