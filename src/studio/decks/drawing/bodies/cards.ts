/*
 * Turns points into a grid of cards, each with a large mark and its words. The plan is made
 * without drawing, so it can be tried on several rooms: first with and without a conclusion at the
 * foot, then in the room that is left, and last in a band only as high as the cards need. Only the
 * last plan is drawn, with the text size of the one before. Words that would get too small go to
 * the wide list instead.
 */
import { type Box, commonSize, heightNeeded, inset } from "../Canvas";
import { LEAST_POINT_SIZE, widthOf } from "../fitting";
import { type Point, pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { ordinal } from "../typography";
import { drawConclusion } from "./conclusion";
import { figureRow } from "./figureRow";
import { gridOf, middleOf } from "./grid";
import { headed, withoutFigure } from "./pointText";
import { drawWideList } from "./wideList";

const PADDING = 0.25;

/** Cards take the looks in turn. */
export const cardLook = ({ cards }: Sheet, index: number) => cards[index % cards.length] ?? cards[0];

/** A card's mark is its figure, or else its date. Cards of which none has either are numbered. */
function contentsOf(points: Point[]) {
  // One point with a date, figure or unit is enough to stop the numbering; a point without any
  // then has an empty mark. A single card gets no number.
  const isNumbered = points.length > 1 && !points.some(({ date, figure, unit }) => date || figure || unit);
  return points.map((point, index) => {
    const { date, figure, unit } = point;
    if (isNumbered) return { mark: { figure: ordinal(index), unit: "" }, words: headed(point) };
    if (figure || unit) return { mark: { figure, unit }, words: headed(withoutFigure(point)) };
    return { mark: { figure: date, unit: "" }, words: headed({ ...point, date: "" }) };
  });
}

/** How the cards fill the room, and the size of their words in it. Each mark stands beside the words, or over them. */
function planCards(points: Point[], room: Box, columns: number, isBeside?: boolean) {
  const contents = contentsOf(points);
  const marks = contents.map(({ mark }) => mark);
  const isNumbered = marks[0]?.figure === ordinal(0);
  const isRow = columns === points.length;
  const boxes = gridOf(points.length, room, columns);
  const areWide = boxes.every(([, , w, h]) => w > (isNumbered ? 1.5 : 2) * h);
  // Four points in a room of 12 by 5 make cards of 5.875 by 2.375, wider than 2 * 2.375 = 4.75, so
  // marks stand beside. Three in a row are 3.83 by 5, so marks stand over the words.
  const beside = isBeside ?? (points.length > 1 && areWide);

  const narrowest = Math.min(...boxes.map(([, , w]) => w)) - 2 * PADDING;
  const largest = isNumbered ? 36 : points.length === 1 ? 130 : isRow && !beside ? 60 : 48;
  // A unit asks for at least 2 inches, even over a narrow figure.
  const widest = Math.max(
    ...marks.map(({ figure, unit }) => Math.max(widthOf(figure, largest), unit ? 2 : 0)),
  );
  const markWidth = Math.min(beside ? 0.5 * narrowest : narrowest, widest);
  const figures = figureRow(marks, markWidth, largest);

  function partsOf(box: Box, { figure, unit }: (typeof marks)[number]): { mark: Box; words: Box } {
    const [x, y, w, h] = inset(box, PADDING);
    const [across, down] = beside ? [markWidth + 0.25, 0] : [0, figures.height + 0.1];
    // A card without a mark gives its words the whole inside.
    const words: Box = figure || unit ? [x + across, y + down, w - across, h - down] : [x, y, w, h];
    return { mark: [x, y, beside ? markWidth : w, beside ? h : figures.height], words };
  }
  const cards = contents.map(({ mark, words }, index) => {
    const box = boxes[index] ?? room;
    return { box, mark, words, parts: partsOf(box, mark) };
  });
  // No figure is smaller than what it is called.
  const size = commonSize(
    cards.map(({ words, parts }) => ({ paragraphs: words, box: parts.words })),
    isNumbered ? 28 : Math.min(28, Math.max(LEAST_POINT_SIZE, 0.8 * figures.size)),
  );
  const needed = cards.map(({ words, parts }) => heightNeeded(words, parts.words[2], size));
  // Only a single row with marks on top can shrink to its content; otherwise the cards fill the
  // room.
  const height = beside || !isRow ? room[3] : figures.height + 0.1 + Math.max(...needed) + 3 * PADDING;
  return { cards, figures, size, beside, height };
}

/** A card for each point, marked with its figure, its date or else its number. */
export function drawCards(sheet: Sheet, area: Box, inOneRow = false) {
  const { canvas, spec } = sheet;
  const points = pointsOf(spec);
  const count = points.length;
  // Up to three points share a row, four make two rows of two, and more go in threes: five become
  // three and two.
  const columns = inOneRow || count < 4 ? count : count > 4 ? 3 : 2;
  const room = drawConclusion(sheet, area, (room) => planCards(points, room, columns).size);
  const { height, size, beside } = planCards(points, room, columns);
  // No conclusion has been drawn by now: drawConclusion writes one only if the words reach this
  // size in the room above it, and that room is then the one measured here.
  if (size < LEAST_POINT_SIZE) return drawWideList(sheet, area);

  // `beside` is handed on because the lower boxes could now pass as wide, which would move the
  // marks after the height was reckoned for words under them.
  const { cards, figures } = planCards(points, middleOf(room, height), columns, beside);
  for (const [index, { box, mark, words, parts }] of cards.entries()) {
    const look = cardLook(sheet, index);
    canvas.shape("rect", box, look);
    figures.draw(canvas, mark, parts.mark, { color: look.accent });
    const isUnderMark = !beside && (mark.figure || mark.unit);
    canvas.paragraphs(words, parts.words, { size, color: look.ink, valign: isUnderMark ? "top" : "middle" });
  }
}
