/*
 * Sets the slide's first point as a large quotation between margins of 1.6 inches, with a
 * quotation mark in the left one and the speaker at the foot. Further points are not shown.
 */
import type { Box } from "../Canvas";
import { pointsOf, wholeFigure } from "../points";
import type { Sheet } from "../sheet";

/** What somebody said, and who it was. */
export function drawQuotation({ canvas, spec, palette }: Sheet, [x, y, w, h]: Box) {
  const [point] = pointsOf(spec);
  if (!point) return;
  const speaker = [point.heading, point.date].filter(Boolean).join(", ");
  canvas.text("“", [x, y, 1.6, 2.8], { size: 160, color: palette.accent_primary, headline: true });
  canvas.text(`${wholeFigure(point)} ${point.text}`.trim(), [x + 1.6, y + 0.3, w - 3.2, h - 1.3], {
    size: 40,
    color: palette.fg_primary,
    italic: true,
    valign: "middle",
  });
  // Without a speaker this is the empty text, so no lone dash is drawn.
  canvas.text(speaker && `— ${speaker}`, [x + 1.6, y + h - 0.8, w - 3.2, 0.6], {
    size: 22,
    color: palette.accent_primary,
    headline: true,
  });
}
