import { joinLabel } from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/deckPoint";
import type { Box, TextStyle } from "../Canvas";
import type { Point } from "../points";
import type { Sheet } from "../sheet";
import type { Run } from "../typography";

/** A point as one paragraph, its heading and its figure bold. */
export function runsOfPoint({ date, heading, figure, text }: Point, figureColor?: string): Run[] {
  const name = [date, heading].filter(Boolean).join(" · ");
  const rest = [figure, text].filter(Boolean).join(" ");
  return [
    { text: joinLabel(name, rest).slice(0, -rest.length || undefined), bold: true },
    { text: rest.slice(0, figure.length), bold: true, color: figureColor },
    { text: rest.slice(figure.length) },
  ];
}

/** The points as a list, or the narrative where there is none. */
export function drawPointList(
  { canvas, spec, palette }: Sheet,
  points: Point[],
  box: Box,
  style: TextStyle & { bullet: string },
) {
  const runs = points.map((point) => runsOfPoint(point, palette.accent_primary));
  if (points.length > 0) canvas.paragraphs(runs, box, { color: palette.fg_primary, ...style });
  else canvas.text(spec.narrative, box, { size: style.size + 4, color: palette.fg_primary });
}
