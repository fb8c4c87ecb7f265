import { type Box, inset } from "../Canvas";
import type { Sheet } from "../sheet";
import { containsCjk } from "../typography";

/** What the slide says in one sentence, in a box of its own. */
export function drawTakeaway({ canvas, spec, palette }: Sheet, box: Box) {
  const [x, y, w, h] = inset(box, 0.3);
  canvas.shape("rect", box, { outline: { color: palette.accent_primary, width: 1.5 } });
  canvas.text(containsCjk(spec.title) ? "关键洞察" : "TAKEAWAY", [x, y, w, 0.4], {
    size: 14,
    color: palette.accent_primary,
    headline: true,
    spacing: 3,
  });
  canvas.text(spec.narrative, [x, y + 0.6, w, h - 0.6], { size: 24, color: palette.fg_primary });
}
