import { type Box, commonSize, heightNeeded, inset } from "../Canvas";
import { widthOf } from "../fitting";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { ordinal } from "../typography";
import { drawConclusion } from "./conclusion";
import { gridOf, middleOf } from "./grid";
import { headed } from "./pointText";

const PADDING = 0.25;

/** Cards take the looks in turn. */
export const cardLook = ({ cards }: Sheet, index: number) => cards[index % cards.length] ?? cards[0];

/** Where a card has its mark and its words: side by side, or the mark on top. */
function partsOf(box: Box, beside: boolean, markWidth: number, markHeight: number): [mark: Box, words: Box] {
  const [x, y, w, h] = inset(box, PADDING);
  if (!beside)
    return [
      [x, y, w, markHeight],
      [x, y + markHeight + 0.1, w, h - markHeight - 0.1],
    ];
  const width = Math.min(0.58 * w, markWidth);
  return [
    [x, y, width, h],
    [x + width + 0.2, y, w - width - 0.2, h],
  ];
}

/** A card for each point, marked with its figure, its date or else its number. */
export function drawCards(sheet: Sheet, area: Box, inOneRow = false) {
  const { canvas, spec } = sheet;
  const points = pointsOf(spec);
  const count = points.length;
  const marks = points.map(({ date, figure }, index) => figure || date || ordinal(index));
  const words = points.map((point) => headed({ ...point, figure: "", date: point.figure && point.date }));
  const hasFigures = points.some(({ date, figure }) => figure || date);

  const room = drawConclusion(sheet, area);
  const columns = inOneRow || count < 4 ? count : count > 4 ? 3 : 2;
  const isRow = columns === count;
  const isWide = ([, , w, h]: Box) => w > (hasFigures ? 2 : 1.5) * h;
  const beside = count > 1 && gridOf(count, room, columns).every(isWide);
  const figureHeight = count === 1 ? 2.3 : isRow ? 1 : 0.8;
  const markHeight = hasFigures ? figureHeight : 0.7;
  const largestMark = hasFigures ? (beside ? 48 : 60 * figureHeight) : 36;
  const markWidth = Math.max(...marks.map((mark) => widthOf(mark, largestMark)));
  const cardsIn = (room: Box) =>
    gridOf(count, room, columns).map((box) => ({ box, parts: partsOf(box, beside, markWidth, markHeight) }));

  const cards = cardsIn(room);
  const size = commonSize(
    cards.map(({ parts }, index) => ({ paragraphs: words[index] ?? [], box: parts[1] })),
    28,
  );
  // A box without height takes a single line.
  const markSize = commonSize(
    cards.map(({ parts }, index) => ({ paragraphs: [marks[index] ?? ""], box: [0, 0, parts[0][2], 0] })),
    largestMark,
  );
  const wordsHeight = Math.max(
    ...cards.map(({ parts }, index) => heightNeeded(words[index] ?? [], parts[1][2], size)),
  );
  const fitted =
    isRow && !beside ? cardsIn(middleOf(room, markHeight + 0.1 + wordsHeight + 3 * PADDING)) : cards;

  for (const [index, { box, parts }] of fitted.entries()) {
    const look = cardLook(sheet, index);
    const mark = { size: markSize, color: look.accent, headline: true, valign: "middle" } as const;
    canvas.shape("rect", box, look);
    canvas.text(marks[index] ?? "", parts[0], mark);
    canvas.paragraphs(words[index] ?? [], parts[1], {
      size,
      color: look.ink,
      valign: beside ? "middle" : "top",
    });
  }
}
