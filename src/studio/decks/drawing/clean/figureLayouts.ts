import { chartBars, leadingFigure } from "../points";
import type { Sheet } from "../sheet";
import { nonBlankPoints } from "../slideSpec";
import { containsCjk, ROUND_BULLET } from "../typography";
import { accentOutline, CLEAN_HAIRLINE, drawFramedImage } from "./parts";

export async function statWithImage(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const { figure, caption } = leadingFigure(spec, 6);
  await drawFramedImage(sheet, [0.6, 1.8, 5.5, 5]);
  canvas.rect([6.3, 1.9, 0.02, 4.8], palette.accent_primary);
  canvas.text(figure, [6.5, 1.9, 6.3, 1.6], {
    size: 60,
    color: palette.accent_primary,
    headline: true,
    latin: true,
    align: "left",
    valign: "middle",
  });
  canvas.text(caption, [6.5, 3.55, 6.3, 0.5], { size: 14, color: palette.fg_muted, align: "left" });
  canvas.list(nonBlankPoints(spec).slice(1, 5), [6.5, 4.2, 6.3, 2.6], {
    size: 14,
    color: palette.fg_primary,
    bullet: ROUND_BULLET,
    gap: 10,
  });
}

const PLOT = { left: 1.2, baseline: 5.9, width: 7.5, height: 3.5 };

function drawBars({ canvas, spec, palette }: Sheet) {
  const bars = chartBars(spec);
  const scale = Math.max(1, ...bars.map(({ value }) => value));
  const slot = PLOT.width / bars.length;
  for (const [index, { label, value }] of bars.entries()) {
    const left = PLOT.left + index * slot;
    const [x, width, height] = [left + 0.225 * slot, 0.55 * slot, (value / scale) * PLOT.height];
    const top = PLOT.baseline - height;
    if (height > 0) canvas.rect([x, top, width, height], palette.accent_primary);
    canvas.text(label, [left, 5.95, slot, 0.35], {
      size: 11,
      color: palette.fg_muted,
      latin: true,
      align: "center",
    });
    canvas.text(String(value), [x, top - 0.32, width, 0.3], {
      size: 11,
      color: palette.fg_primary,
      headline: true,
      align: "center",
    });
  }
  canvas.rect([PLOT.left, PLOT.baseline, PLOT.width, 0.02], CLEAN_HAIRLINE);
}

export function chartFocus(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  canvas.rect([0.6, 2, 8.4, 4.6], palette.bg_secondary);
  drawBars(sheet);
  canvas.shape("rect", [9.3, 2, 3.4, 4.6], accentOutline(sheet));
  canvas.text(containsCjk(spec.title) ? "关键洞察" : "TAKEAWAY", [9.5, 2.2, 3, 0.4], {
    size: 11,
    color: palette.accent_primary,
    headline: true,
    latin: true,
    spacing: 3,
  });
  canvas.text(spec.narrative || (nonBlankPoints(spec).at(-1) ?? ""), [9.5, 2.7, 3, 3.7], {
    size: 14,
    color: palette.fg_primary,
    valign: "top",
  });
}
