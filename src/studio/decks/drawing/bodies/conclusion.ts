import type { Box } from "../Canvas";
import { LEAST_POINT_SIZE } from "../fitting";
import type { Sheet } from "../sheet";

/**
 * What the slide says in one sentence, along the foot of the area. Gives the room above it, or all of the area where
 * the points, whose size `sizeIn` tells, need it themselves.
 */
export function drawConclusion(
  { canvas, spec, palette }: Sheet,
  [x, y, w, h]: Box,
  sizeIn: (room: Box) => number,
): Box {
  const above: Box = [x, y, w, h - 0.85];
  if (!spec.narrative || sizeIn(above) < LEAST_POINT_SIZE) return [x, y, w, h];
  canvas.text(spec.narrative, [x, y + h - 0.7, w, 0.7], {
    size: 20,
    color: palette.fg_muted,
    valign: "bottom",
  });
  return above;
}
