import { type Box, type Canvas, commonSize, heightNeeded, nameSize, type TextStyle } from "../Canvas";
import type { Point } from "../points";

type Figure = Pick<Point, "figure" | "unit">;

/** Figures that stand in a row: of one size, and each over its unit. */
export function figureRow(figures: Figure[], width: number, largest: number) {
  // A box without height takes a single line.
  const size = commonSize(
    figures.map(({ figure }) => ({ paragraphs: [figure], box: [0, 0, width, 0] })),
    largest,
  );
  const units = figures.map(({ unit }) => unit).filter(Boolean);
  const unitSize = nameSize(units, width, 0.8, Math.min(20, size));
  const unitHeight = Math.max(0, ...units.map((unit) => heightNeeded([unit], width, unitSize)));
  const figureHeight = Math.max(...figures.map(({ figure }) => heightNeeded([figure], width, size)));
  const height = figureHeight + (unitHeight && unitHeight + 0.1);

  /** In the middle of the box. */
  function draw(canvas: Canvas, { figure, unit }: Figure, [x, y, w, h]: Box, style: Omit<TextStyle, "size">) {
    const top = y + (h - height) / 2;
    canvas.text(figure, [x, top, w, figureHeight], {
      size,
      headline: true,
      valign: "middle",
      ...style,
    });
    canvas.text(unit, [x, top + figureHeight, w, unitHeight], { size: unitSize, bold: true, ...style });
  }
  return { size, height, draw };
}
