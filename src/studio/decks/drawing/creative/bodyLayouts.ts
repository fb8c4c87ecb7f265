/*
 * Draws the two creative bodies that need a picture: one sets a giant figure beside it, the other
 * shows it three times as a collage. Both give the points a column of their own, clear of the
 * tilted corners.
 */
import { figureRow } from "../bodies/figureRow";
import { drawPointList, leadingFigure } from "../bodies/pointText";
import type { Picture } from "../picture";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { ROUND_BULLET } from "../typography";
import { CREATIVE_BLUE, CREATIVE_ORANGE, CREATIVE_YELLOW, drawTiltedImage } from "./parts";

const LIST = { size: 28, bullet: ROUND_BULLET };

/** The points beside a tilted picture. A figure that they begin with is giant. */
export function statGiant(sheet: Sheet, picture: Picture) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const lead = leadingFigure(points);
  drawTiltedImage(sheet, picture, [8.9, 2.3, 3.7, 3.9], 5, CREATIVE_ORANGE);
  if (!lead) return drawPointList(sheet, points, [0.6, 2.1, 7.7, 4.7], LIST);
  // The figure's height depends on its text, so everything below is placed from top.
  const figure = figureRow([lead.first], 7.7, 100);
  const top = 1.8 + figure.height;
  figure.draw(canvas, lead.first, [0.6, 1.8, 7.7, figure.height], { color: CREATIVE_BLUE });
  canvas.text(lead.words, [0.6, top, 7.7, 0.8], {
    size: 24,
    color: palette.fg_primary,
    headline: true,
  });
  canvas.rect([0.6, top + 0.9, 2.5, 0.05], CREATIVE_ORANGE);
  // The list ends at 6.8 whatever the figure's height: at 1.5, top is 3.3 and the list runs from
  // 4.4 for 2.4.
  if (lead.others.length > 0) drawPointList(sheet, lead.others, [0.6, top + 1.1, 7.7, 5.7 - top], LIST);
}

/** The points beside three tilted cuttings of one picture. */
export function imageCollage(sheet: Sheet, picture: Picture) {
  drawTiltedImage(sheet, picture, [0.8, 2.2, 3.6, 4.2], -5, CREATIVE_YELLOW);
  // Drawn after the large picture, whose right edge it overlaps, so it lies above. Zoom and
  // position differ from the others, or the same view would appear again.
  drawTiltedImage(sheet, picture, [4.3, 2.1, 2.1, 1.9], 4, CREATIVE_ORANGE, { zoom: 1.8, x: 1, y: 0.3 });
  drawTiltedImage(sheet, picture, [4.5, 4.4, 1.9, 1.7], -3, CREATIVE_BLUE, { zoom: 1.8, x: 0, y: 0.9 });
  drawPointList(sheet, pointsOf(sheet.spec), [7.1, 2.1, 5.633, 4.7], LIST);
}
