import { type Box, commonSize, nameSize } from "../Canvas";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { gridOf } from "./grid";
import { headed } from "./pointText";

const GAP = 0.4;
const FIGURE_HEIGHT = 0.8;

/** The points of a first or last slide, in columns under lines, with their figures large. */
export function drawEndPoints({ canvas, spec, palette }: Sheet, area: Box) {
  const points = pointsOf(spec);
  const figures = points.map(({ figure }) => figure);
  const words = points.map((point) => headed({ ...point, figure: "" }));
  const columns = gridOf(points.length, area, points.length, GAP);
  const [, , width = 0, height = 0] = columns[0] ?? [];
  const figureSize = nameSize(figures, width, 0, 40);
  const wordsBoxes = columns.map(([x, y], index): Box => {
    const top = 0.15 + (figures[index] ? FIGURE_HEIGHT : 0);
    return [x, y + top, width, height - top];
  });
  const size = commonSize(
    wordsBoxes.map((box, index) => ({ paragraphs: words[index] ?? [], box })),
    22,
  );
  for (const [index, box] of wordsBoxes.entries()) {
    const [x, y] = columns[index] ?? box;
    canvas.rect([x, y, width, 0.03], palette.accent_primary);
    canvas.text(figures[index] ?? "", [x, y + 0.1, width, FIGURE_HEIGHT], {
      size: figureSize,
      color: palette.accent_primary,
      headline: true,
      valign: "middle",
    });
    canvas.paragraphs(words[index] ?? [], box, { size, color: palette.fg_primary });
  }
}
