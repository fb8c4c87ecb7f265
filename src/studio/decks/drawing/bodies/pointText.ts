import { joinLabel } from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/deckPoint";
import type { Box, Paragraph, TextStyle } from "../Canvas";
import { type Point, wholeFigure } from "../points";
import type { Sheet } from "../sheet";
import type { Run } from "../typography";

// Each of these shows all parts of a point. Who draws one of them elsewhere leaves it out.

const partsOf = ({ date, heading, text, ...figure }: Point) => ({
  name: [date, heading].filter(Boolean).join(" · "),
  rest: [wholeFigure(figure), text].filter(Boolean).join(" "),
});

/** For a figure that stands by itself. */
export const withoutFigure = (point: Point): Point => ({ ...point, figure: "", unit: "" });

/** The name over the rest. */
export function headed(point: Point): Paragraph[] {
  const { name, rest } = partsOf(point);
  return [[{ text: name, bold: true }], [{ text: rest }]].filter(([run]) => run?.text);
}

/** One paragraph, with the name and the figure bold. */
export function inOneLine(point: Point, figureColor?: string): Run[] {
  const { name, rest } = partsOf(point);
  const { length } = wholeFigure(point);
  return [
    { text: joinLabel(name, rest).slice(0, -rest.length || undefined), bold: true },
    { text: rest.slice(0, length), bold: true, color: figureColor },
    { text: rest.slice(length) },
  ];
}

/** The point whose figure is to be set large: the first, if no other has one. */
export function leadingFigure([first, ...others]: Point[]) {
  if (!first?.figure || others.some(({ figure }) => figure)) return null;
  return { first, words: inOneLine(withoutFigure(first)), others };
}

/** The points as a list, or the narrative where there is none. */
export function drawPointList(
  { canvas, spec, palette }: Sheet,
  points: Point[],
  box: Box,
  style: TextStyle & { bullet: string },
) {
  const lines = points.map((point) => inOneLine(point, palette.accent_primary));
  if (points.length > 0) canvas.paragraphs(lines, box, { color: palette.fg_primary, ...style });
  else canvas.text(spec.narrative, box, { size: style.size + 4, color: palette.fg_primary });
}
