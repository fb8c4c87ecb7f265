import { type Box, commonSize, heightNeeded, inset, nameSize, type Paragraph } from "../Canvas";
import { type Point, pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { cardLook } from "./cards";
import { drawConclusion } from "./conclusion";
import { gridOf } from "./grid";
import { headed } from "./pointText";

const DATE_HEIGHT = 1;
const AXIS = DATE_HEIGHT + 0.15;
const CARDS = AXIS + 0.45;
const DOT = 0.3;
const PADDING = 0.18;

/** An older outline has its dates for headings. */
const stopOf = (point: Point): { date: string; words: Paragraph[] } =>
  point.date
    ? { date: point.date, words: headed({ ...point, date: "" }) }
    : { date: point.heading, words: headed({ ...point, heading: "" }) };

/** Dates along an axis, and under each what happens. */
export function drawTimeline(sheet: Sheet, area: Box) {
  const { canvas, spec, palette } = sheet;
  const [x, top, w, h] = drawConclusion(sheet, area);
  const stops = pointsOf(spec).map(stopOf);
  const columns = gridOf(stops.length, [x, top, w, h], stops.length);
  const width = (columns[0]?.[2] ?? w) - 2 * PADDING;
  const size = commonSize(
    stops.map(({ words }) => ({ paragraphs: words, box: [0, 0, width, h - CARDS - 2 * PADDING] })),
    28,
  );
  const dates = stops.map(({ date }) => date);
  const dateSize = nameSize(dates, width + 2 * PADDING, DATE_HEIGHT, 30);
  const longest = Math.max(...stops.map(({ words }) => heightNeeded(words, width, size)));
  const height = Math.min(h - CARDS, Math.max(1.6, longest + 2 * PADDING));
  const y = top + (h - CARDS - height) / 2;
  canvas.rect([x, y + AXIS + DOT / 2 - 0.02, w, 0.04], palette.fg_muted);
  for (const [index, { date, words }] of stops.entries()) {
    const [left = 0, , full = 0] = columns[index] ?? [];
    const color = index % 2 === 0 ? palette.accent_primary : palette.accent_secondary;
    const look = cardLook(sheet, index);
    const card: Box = [left, y + CARDS, full, height];
    canvas.text(date, [left, y, full, DATE_HEIGHT], {
      size: dateSize,
      color,
      headline: true,
      valign: "bottom",
    });
    canvas.shape("ellipse", [left, y + AXIS, DOT, DOT], { fill: color });
    canvas.shape("rect", card, look);
    canvas.paragraphs(words, inset(card, PADDING), { size, color: look.ink });
  }
}
