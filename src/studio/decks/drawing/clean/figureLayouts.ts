/*
 * Draws slide bodies built around numbers: a large figure with its caption and further points, or
 * a bar chart with a takeaway panel at its right. The chart's bars share one scale and one
 * baseline, and the panel's words depend on whether a chart is shown.
 */
import { isChart } from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/family";
import type { Box } from "../Canvas";
import { barsOf, chartBars, leadingFigure } from "../points";
import type { Sheet } from "../sheet";
import { nonBlankPoints } from "../slideSpec";
import { containsCjk, ROUND_BULLET } from "../typography";
import { accentOutline, CLEAN_HAIRLINE, drawFramedImage } from "./parts";

export async function statWithImage(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const { figure, caption } = leadingFigure(spec);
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
  // Leaves out the first point and lists at most the four after it.
  canvas.list(nonBlankPoints(spec).slice(1, 5), [6.5, 4.2, 6.3, 2.6], {
    size: 14,
    color: palette.fg_primary,
    bullet: ROUND_BULLET,
    gap: 10,
  });
}

/**
 * The tallest bar reaches up to 2.4, which leaves room for its amount above it, inside the panel
 * that begins at 2.
 */
const PLOT = { left: 1.2, baseline: 5.9, width: 7.5, height: 3.5 };

function drawBars({ canvas, spec, palette }: Sheet) {
  const bars = chartBars(spec);
  // The floor of 1 avoids a division by zero when every value is 0, and keeps small values small:
  // a lone 0.4 gets a bar 1.4 high, not the full 3.5. Values of 20 and 50 give 1.4 and 3.5.
  const scale = Math.max(1, ...bars.map(({ value }) => value));
  const slot = PLOT.width / bars.length;
  for (const [index, { label, value, amount }] of bars.entries()) {
    const left = PLOT.left + index * slot;
    // The bar takes 55% of its slot with 22.5% free at either side. Five bars have slots of 1.5
    // and are 0.825 wide.
    const [x, width, height] = [left + 0.225 * slot, 0.55 * slot, (value / scale) * PLOT.height];
    const top = PLOT.baseline - height;
    // A zero has no rectangle, but keeps its label and amount.
    if (height > 0) canvas.rect([x, top, width, height], palette.accent_primary);
    canvas.text(label, [left, 5.95, slot, 0.35], {
      size: 11,
      color: palette.fg_muted,
      latin: true,
      align: "center",
    });
    canvas.text(amount, [x, top - 0.32, width, 0.3], {
      size: 11,
      color: palette.fg_primary,
      headline: true,
      align: "center",
    });
  }
  canvas.rect([PLOT.left, PLOT.baseline, PLOT.width, 0.02], CLEAN_HAIRLINE);
}

/** A slide that was never meant for a chart has its picture there, and its points beside it. */
export async function chartFocus(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const hasChart = isChart(spec) || barsOf(spec) !== null;
  const panel: Box = [0.6, 2, 8.4, 4.6];
  const words: Box = [9.5, 2.7, 3, 3.7];
  if (hasChart) {
    canvas.rect(panel, palette.bg_secondary);
    drawBars(sheet);
  } else await drawFramedImage(sheet, panel);
  canvas.shape("rect", [9.3, 2, 3.4, 4.6], accentOutline(sheet));
  canvas.text(containsCjk(spec.title) ? "关键洞察" : "TAKEAWAY", [9.5, 2.2, 3, 0.4], {
    size: 11,
    color: palette.accent_primary,
    headline: true,
    latin: true,
    spacing: 3,
  });
  const style = { size: 14, color: palette.fg_primary, valign: "top" } as const;
  const points = nonBlankPoints(spec);
  // Beside a chart the narrative is the takeaway, and the last point stands in for an empty one.
  // Points are listed only where there is no chart.
  if (hasChart || points.length === 0) canvas.text(spec.narrative || (points.at(-1) ?? ""), words, style);
  else canvas.list(points, words, { ...style, bullet: ROUND_BULLET, gap: 8 });
}
