import { type Box, commonSize, heightNeeded, inset } from "../Canvas";
import { barsOf, pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { containsCjk } from "../typography";
import { drawCards } from "./cards";
import { GAP, gridOf } from "./grid";

const MOST_LABEL_HEIGHT = 1.1;
const AMOUNT_HEIGHT = 0.5;

/** A bar for each point, beside what they tell. Figures of several units cannot stand on one scale: they get cards. */
export function drawBarChart(sheet: Sheet, [x, y, w, h]: Box) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const bars = barsOf(points);
  if (!bars) return drawCards(sheet, [x, y, w, h]);

  const panel: Box = [x, y, spec.narrative ? 8.6 : w, h];
  const [left, top, width, height] = inset(panel, 0.3);
  const labels = points.map(({ date, heading, text }) => [date, heading, text].filter(Boolean).join(" "));
  const slotWidth = (width - GAP * (bars.length - 1)) / bars.length;
  const labelSize = (height: number) =>
    commonSize(
      labels.map((label) => ({ paragraphs: [label], box: [0, 0, slotWidth, height] })),
      20,
    );
  const inOneLine = labelSize(0);
  const size = inOneLine >= 16 ? inOneLine : labelSize(MOST_LABEL_HEIGHT);
  const labelHeight = Math.max(...labels.map((label) => heightNeeded([label], slotWidth, size)));
  const baseline = top + height - labelHeight - 0.1;
  const highest = Math.max(...bars) || 1;
  const slots = gridOf(bars.length, [left, baseline + 0.1, width, labelHeight], bars.length);
  const amountSize = commonSize(
    slots.map(([, , slot], index) => ({
      paragraphs: [points[index]?.figure ?? ""],
      box: [0, 0, slot, 0],
    })),
    24,
  );
  canvas.rect(panel, palette.bg_secondary);
  for (const [index, slot] of slots.entries()) {
    const bar = ((bars[index] ?? 0) / highest) * (baseline - top - AMOUNT_HEIGHT);
    if (bar > 0)
      canvas.rect([slot[0] + 0.15 * slot[2], baseline - bar, 0.7 * slot[2], bar], palette.accent_primary);
    canvas.text(
      points[index]?.figure ?? "",
      [slot[0], baseline - bar - AMOUNT_HEIGHT, slot[2], AMOUNT_HEIGHT],
      {
        size: amountSize,
        color: palette.fg_primary,
        headline: true,
        align: "center",
        valign: "middle",
      },
    );
    canvas.text(labels[index] ?? "", slot, {
      size,
      color: palette.fg_primary,
      align: "center",
    });
  }
  canvas.rect([left, baseline, width, 0.03], palette.fg_muted);
  if (!spec.narrative) return;
  const box: Box = [x + 8.85, y, w - 8.85, h];
  const [wordsLeft, wordsTop, wordsWidth, wordsHeight] = inset(box, 0.3);
  canvas.shape("rect", box, { outline: { color: palette.accent_primary, width: 1.5 } });
  canvas.text(containsCjk(spec.title) ? "关键洞察" : "TAKEAWAY", [wordsLeft, wordsTop, wordsWidth, 0.4], {
    size: 14,
    color: palette.accent_primary,
    headline: true,
    spacing: 3,
  });
  canvas.text(spec.narrative, [wordsLeft, wordsTop + 0.6, wordsWidth, wordsHeight - 0.6], {
    size: 24,
    color: palette.fg_primary,
  });
}
