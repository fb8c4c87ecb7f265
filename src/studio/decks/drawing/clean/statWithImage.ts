import { drawPointList, leadingFigure } from "../bodies/pointText";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { ROUND_BULLET } from "../typography";
import { drawFramedImage } from "./parts";

/** A picture, and beside it the points. A figure that they begin with is set large. */
export async function statWithImage(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const lead = leadingFigure(points);
  const list = { size: 26, bullet: ROUND_BULLET };
  await drawFramedImage(sheet, [0.6, 2, 5.5, 4.9]);
  canvas.rect([6.4, 2, 0.02, 4.9], palette.accent_primary);
  if (!lead) return drawPointList(sheet, points, [6.8, 2.1, 5.933, 4.7], list);
  canvas.text(lead.figure, [6.8, 2, 5.933, 1.2], {
    size: 72,
    color: palette.accent_primary,
    headline: true,
    valign: "middle",
  });
  canvas.text(lead.words, [6.8, 3.25, 5.933, 0.8], {
    size: 22,
    color: palette.fg_muted,
  });
  if (lead.others.length > 0) drawPointList(sheet, lead.others, [6.8, 4.2, 5.933, 2.7], list);
}
