import type { Box } from "../Canvas";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { containsCjk } from "../typography";

/** What somebody said, and who it was. */
export function drawQuotation({ canvas, spec, palette }: Sheet, [x, y, w, h]: Box) {
  const [{ date, heading, figure, text } = { date: "", heading: "", figure: "", text: "" }] = pointsOf(spec);
  const speaker = [heading, date].filter(Boolean).join(", ");
  canvas.text("“", [x, y, 1.6, 2.8], { size: 160, color: palette.accent_primary, headline: true });
  canvas.text(`${figure} ${text}`.trim(), [x + 1.6, y + 0.3, w - 3.2, h - 1.3], {
    size: 40,
    color: palette.fg_primary,
    italic: !containsCjk(text),
    valign: "middle",
  });
  canvas.text(speaker && `— ${speaker}`, [x + 1.6, y + h - 0.8, w - 3.2, 0.6], {
    size: 22,
    color: palette.accent_primary,
    headline: true,
  });
}
