/*
 * Lays out a slide's points as upright bars on a panel, working inwards: the panel, an equal slot
 * for each bar, the sizes of figures and labels, and from these the baseline on which the bars
 * stand. Measuring comes before the first shape, because the cards that may take over draw on the
 * same canvas, on top of what is there. A narrative gets a box of its own at the right.
 */
import { type Box, heightNeeded, inset, nameSize } from "../Canvas";
import { LEAST_POINT_SIZE } from "../fitting";
import { barsOf, pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { drawCards } from "./cards";
import { GAP } from "./grid";
import { drawTakeaway } from "./takeaway";

const MOST_LABEL_HEIGHT = 1.1;
const AMOUNT_HEIGHT = 0.5;
const UNIT_HEIGHT = 0.35;
const TAKEAWAY_WIDTH = 3.3;

/** A bar for each point, beside what they tell. Points that make no bars, or have no room under theirs, get cards. */
export function drawBarChart(sheet: Sheet, area: Box) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const bars = barsOf(points);
  const labels = points.map(({ date, heading, text }) => [date, heading, text].filter(Boolean).join(" "));
  if (!bars) return drawCards(sheet, area);

  const [x, y, w, h] = area;
  const panelWidth = spec.narrative ? w - TAKEAWAY_WIDTH - GAP : w;
  const [left, panelTop, width, panelHeight] = inset([x, y, panelWidth, h], 0.3);
  // Bars are of one unit.
  const unit = points[0]?.unit ?? "";
  const [top, height] = unit ? [panelTop + UNIT_HEIGHT, panelHeight - UNIT_HEIGHT] : [panelTop, panelHeight];
  const slotWidth = (width - GAP * (bars.length - 1)) / bars.length;
  const figures = points.map(({ figure }) => figure);
  // A height of 0 holds the figures to one line, so a long one makes them all smaller instead of
  // breaking.
  const figureSize = nameSize(figures, slotWidth, 0, 24);
  const labelSize = nameSize(labels, slotWidth, MOST_LABEL_HEIGHT, Math.min(20, figureSize));
  if (labelSize < LEAST_POINT_SIZE) return drawCards(sheet, area);

  const longest = Math.max(...labels.map((label) => heightNeeded([label], slotWidth, labelSize)));
  // No more than the longest label needs, so that the bars get the rest.
  const labelHeight = Math.min(longest, MOST_LABEL_HEIGHT);
  const baseline = top + height - labelHeight - 0.1;
  // Where all bars are 0, the 1 keeps the division below from giving NaN.
  const highest = Math.max(...bars) || 1;

  canvas.rect([x, y, panelWidth, h], palette.bg_secondary);
  canvas.text(unit, [left, panelTop, width, UNIT_HEIGHT], { size: 16, color: palette.fg_muted });
  for (const [index, bar] of bars.entries()) {
    const slot = left + index * (slotWidth + GAP);
    // The highest bar ends AMOUNT_HEIGHT below the top, where its figure goes. With 4.5 inches
    // from top to baseline, a bar of 30 beside one of 60 gets 30 / 60 * (4.5 - 0.5) = 2 inches.
    const barHeight = (bar / highest) * (baseline - top - AMOUNT_HEIGHT);
    const barTop = baseline - barHeight;
    if (bar > 0)
      canvas.rect([slot + 0.15 * slotWidth, barTop, 0.7 * slotWidth, barHeight], palette.accent_primary);
    canvas.text(figures[index] ?? "", [slot, barTop - AMOUNT_HEIGHT, slotWidth, AMOUNT_HEIGHT], {
      size: figureSize,
      color: palette.fg_primary,
      headline: true,
      align: "center",
      valign: "middle",
    });
    canvas.text(labels[index] ?? "", [slot, baseline + 0.1, slotWidth, labelHeight], {
      size: labelSize,
      color: palette.fg_primary,
      align: "center",
    });
  }
  canvas.rect([left, baseline, width, 0.03], palette.fg_muted);
  if (spec.narrative) drawTakeaway(sheet, [x + w - TAKEAWAY_WIDTH, y, TAKEAWAY_WIDTH, h]);
}
