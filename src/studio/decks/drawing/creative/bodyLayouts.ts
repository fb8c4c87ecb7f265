import { drawPointList, leadingFigure } from "../bodies/pointText";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { ROUND_BULLET } from "../typography";
import { CREATIVE_BLUE, CREATIVE_ORANGE, CREATIVE_YELLOW, drawTiltedImage } from "./parts";

const LIST = { size: 28, bullet: ROUND_BULLET };

/** The points beside a tilted picture. A figure that they begin with is giant. */
export async function statGiant(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const lead = leadingFigure(points);
  await drawTiltedImage(sheet, [8.9, 2.3, 3.7, 3.9], 5, CREATIVE_ORANGE);
  if (!lead) return drawPointList(sheet, points, [0.6, 2.1, 7.7, 4.7], LIST);
  canvas.text(lead.figure, [0.6, 1.8, 7.7, 1.8], {
    size: 120,
    color: CREATIVE_BLUE,
    headline: true,
    valign: "middle",
  });
  canvas.text(lead.words, [0.6, 3.65, 7.7, 0.8], {
    size: 24,
    color: palette.fg_primary,
    headline: true,
  });
  canvas.rect([0.6, 4.55, 2.5, 0.05], CREATIVE_ORANGE);
  if (lead.others.length > 0) drawPointList(sheet, lead.others, [0.6, 4.75, 7.7, 2.1], LIST);
}

/** The points beside three tilted cuttings of one picture. */
export async function imageCollage(sheet: Sheet) {
  await drawTiltedImage(sheet, [0.8, 2.2, 3.6, 4.2], -5, CREATIVE_YELLOW);
  await drawTiltedImage(sheet, [4.3, 2.1, 2.1, 1.9], 4, CREATIVE_ORANGE, { zoom: 1.8, x: 1, y: 0.3 });
  await drawTiltedImage(sheet, [4.5, 4.4, 1.9, 1.7], -3, CREATIVE_BLUE, { zoom: 1.8, x: 0, y: 0.9 });
  drawPointList(sheet, pointsOf(sheet.spec), [7.1, 2.1, 5.633, 4.7], LIST);
}
