import type { Box } from "../Canvas";
import type { Sheet } from "../sheet";

/** What the slide says in one sentence, along the foot of the area. Gives the room above it. */
export function drawConclusion({ canvas, spec, palette }: Sheet, [x, y, w, h]: Box): Box {
  if (!spec.narrative) return [x, y, w, h];
  canvas.text(spec.narrative, [x, y + h - 0.7, w, 0.7], {
    size: 20,
    color: palette.fg_muted,
    valign: "bottom",
  });
  return [x, y, w, h - 0.85];
}
