/*
 * Draws bodies that spread points over the slide: three columns, up to four marked cards, or a row
 * of up to four circles joined by arrows. Cards and circles take colour and, for cards, marker
 * from one table by position, and that table's length is also their limit. The columns have no
 * such limit, since they share out all the points.
 */
import type { Box, Shape } from "../Canvas";
import { labelled } from "../points";
import type { Sheet } from "../sheet";
import { nonBlankPoints } from "../slideSpec";
import { containsCjk, ordinal, ROUND_BULLET } from "../typography";
import { accentOutline, CLEAN_HAIRLINE } from "./parts";

/**
 * The order gives the first point the first look, and so on. A further entry would also raise the
 * limit on points, for which the two rows of cards have no place.
 */
const STEPS: { color: string; marker: Shape; markerWidth: number }[] = [
  { color: "2563EB", marker: "ellipse", markerWidth: 0.45 },
  { color: "F59E0B", marker: "rect", markerWidth: 0.45 },
  { color: "10B981", marker: "triangle", markerWidth: 0.5 },
  { color: "8B5CF6", marker: "diamond", markerWidth: 0.5 },
];

/** The first four points, each with the look of its position. */
const asSteps = (points: string[]) =>
  STEPS.slice(0, points.length).map((step, index) => ({ ...step, index, point: points[index] ?? "" }));

function drawNumberIn({ canvas }: Sheet, circle: Box, index: number, size: number, color: string) {
  canvas.text(ordinal(index), circle, { size, color, headline: true, align: "center", valign: "middle" });
}

export function threeColumns(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const points = nonBlankPoints(spec);
  // The first point of a column, rounded up so that earlier columns take the surplus: 7 points
  // start at 0, 3 and 5, which gives 3, 2 and 2.
  const start = (column: number) => Math.ceil((column * points.length) / 3);
  // Each line stands midway between the end of one column and the start of the next, as with 4.3
  // and 4.6.
  for (const x of [4.45, 8.45]) canvas.rect([x, 2.2, 0.015, 4.6], CLEAN_HAIRLINE);
  for (const [index, x] of [0.6, 4.6, 8.6].entries()) {
    const unnamed = `${containsCjk(spec.title) ? "要点" : "Point"} ${index + 1}`;
    // The first point of a column is its heading and the others its list. With two points the
    // third column is empty and is headed by its number.
    const [heading = unnamed, ...further] = points.slice(start(index), start(index + 1));
    const ring: Box = [x + 1.35, 2.2, 1, 1];
    canvas.shape("ellipse", ring, accentOutline(sheet));
    drawNumberIn(sheet, ring, index, 28, palette.accent_primary);
    canvas.text(heading, [x, 3.4, 3.7, 0.5], {
      size: 18,
      color: palette.fg_primary,
      headline: true,
      align: "center",
    });
    canvas.list(further, [x + 0.2, 4, 3.3, 2.8], {
      size: 13,
      color: palette.fg_primary,
      bullet: ROUND_BULLET,
      gap: 6,
    });
  }
}

export function markedCards(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  for (const { index, point, color, marker, markerWidth } of asSteps(nonBlankPoints(spec))) {
    // Even positions go left and odd ones right, the first two above: position 3 lands at 6.95,
    // 4.65.
    const x = index % 2 === 0 ? 0.6 : 6.95;
    const y = index < 2 ? 2.2 : 4.65;
    canvas.shape("rect", [x, y, 5.78, 2.25], accentOutline(sheet));
    canvas.shape(marker, [x + 0.3, y + 0.25, markerWidth, 0.45], { outline: { color, width: 1.8 } });
    canvas.text(ordinal(index), [x + 0.9, y + 0.25, 1, 0.45], {
      size: 14,
      color,
      headline: true,
      spacing: 3,
      valign: "middle",
    });
    canvas.rect([x + 0.3, y + 0.85, 5.18, 0.015], CLEAN_HAIRLINE);
    canvas.text(point, [x + 0.3, y + 0.95, 5.18, 1.15], {
      size: 14,
      color: palette.fg_primary,
      valign: "top",
    });
  }
}

const STEP_DIAMETER = 1.5;

export function processFlow(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const points = nonBlankPoints(spec);
  // Without points, four blank steps are drawn, which also keeps the slot below from a division by
  // zero.
  const steps = asSteps(points.length > 0 ? points : STEPS.map(() => ""));
  // Four steps give slots of 3.033 with 1.533 between circles; the first circle then starts at
  // 1.367.
  const slot = 12.133 / steps.length;
  const gap = slot - STEP_DIAMETER;
  for (const { index, point, color } of steps) {
    const left = 0.6 + index * slot;
    const x = left + gap / 2;
    if (index > 0) {
      // Runs from 0.05 after the earlier circle to 0.05 before this one, at the height of their
      // centres.
      canvas.rect([x - gap + 0.05, 3.74, gap - 0.1, 0.02], palette.accent_primary);
      canvas.shape("triangle", [x - 0.17, 3.65, 0.18, 0.2], { fill: palette.accent_primary, rotate: 90 });
    }
    const circle: Box = [x, 3, STEP_DIAMETER, STEP_DIAMETER];
    const { label, description } = labelled(point, `Step ${index + 1}`);
    // Drawn after the arrow, so that the circle covers the tip where they touch.
    canvas.shape("ellipse", circle, { fill: palette.bg_secondary, outline: { color, width: 1.8 } });
    drawNumberIn(sheet, circle, index, 36, color);
    canvas.text(label, [left + 0.1, 4.7, slot - 0.2, 0.45], {
      size: 16,
      color: palette.fg_primary,
      headline: true,
      align: "center",
    });
    canvas.text(description, [left + 0.2, 5.2, slot - 0.4, 1.5], {
      size: 12,
      color: palette.fg_muted,
      align: "center",
      valign: "top",
    });
  }
}
