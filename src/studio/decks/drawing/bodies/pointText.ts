import { joinLabel } from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/deckPoint";
import type { Box, Paragraph, TextStyle } from "../Canvas";
import type { Point } from "../points";
import type { Sheet } from "../sheet";
import type { Run } from "../typography";

// Each of these shows all parts of a point. Who draws one of them elsewhere leaves it out.

const partsOf = ({ date, heading, figure, text }: Point) => ({
  name: [date, heading].filter(Boolean).join(" · "),
  rest: [figure, text].filter(Boolean).join(" "),
});

/** The name over the rest. */
export function headed(point: Point): Paragraph[] {
  const { name, rest } = partsOf(point);
  return [[{ text: name, bold: true }], [{ text: rest }]].filter(([run]) => run?.text);
}

/** One paragraph, with the name and the figure bold. */
export function inOneLine(point: Point, figureColor?: string): Run[] {
  const { name, rest } = partsOf(point);
  const { length } = point.figure;
  return [
    { text: joinLabel(name, rest).slice(0, -rest.length || undefined), bold: true },
    { text: rest.slice(0, length), bold: true, color: figureColor },
    { text: rest.slice(length) },
  ];
}

/** The figure that the points begin with, to be set large. Null unless it is their only one. */
export function leadingFigure([first, ...others]: Point[]) {
  if (!first?.figure || others.some(({ figure }) => figure)) return null;
  return { figure: first.figure, words: inOneLine({ ...first, figure: "" }), others };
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
