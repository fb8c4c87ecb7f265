/*
 * Places one column for each stop: the date on top, a dot on a common axis, and a card with the
 * words. The text size is settled first, since it decides whether a conclusion fits and whether
 * the wide list takes over; the cards' height follows from it, and only then is the timeline
 * drawn.
 */
import { type Box, commonSize, heightNeeded, inset, nameSize, type Paragraph } from "../Canvas";
import { LEAST_POINT_SIZE } from "../fitting";
import { type Point, pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { cardLook } from "./cards";
import { drawConclusion } from "./conclusion";
import { gridOf } from "./grid";
import { headed } from "./pointText";
import { drawWideList } from "./wideList";

const DATE_HEIGHT = 1;
const AXIS = DATE_HEIGHT + 0.15;
/**
 * Like AXIS, a distance from the top of the dates: they end at 1, the dots start at 1.15 and the
 * cards at 1.6.
 */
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
  const stops = pointsOf(spec).map(stopOf);
  const width = (gridOf(stops.length, area, stops.length)[0]?.[2] ?? 0) - 2 * PADDING;
  const sizeIn = ([, , , height]: Box) =>
    commonSize(
      stops.map(({ words }) => ({ paragraphs: words, box: [0, 0, width, height - CARDS - 2 * PADDING] })),
      28,
    );
  const room = drawConclusion(sheet, area, sizeIn);
  const size = sizeIn(room);
  // A conclusion is written only where the words reach this size above it, so nothing is on the
  // slide yet when the list takes over.
  if (size < LEAST_POINT_SIZE) return drawWideList(sheet, area);

  const [x, top, w, h] = room;
  const columns = gridOf(stops.length, room, stops.length);
  const dates = stops.map(({ date }) => date);
  const dateSize = nameSize(dates, width + 2 * PADDING, DATE_HEIGHT, 30);
  const longest = Math.max(...stops.map(({ words }) => heightNeeded(words, width, size)));
  // At least 1.6 inches, unless the room has less. In a room 6 high, words of 2 inches give
  // min(4.4, 2.36) = 2.36, and the whole starts (6 - 1.6 - 2.36) / 2 = 1.02 below its top.
  const height = Math.min(h - CARDS, Math.max(1.6, longest + 2 * PADDING));
  const y = top + (h - CARDS - height) / 2;
  // Runs through the middle of the dots, and is drawn before them so that they cover it.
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
