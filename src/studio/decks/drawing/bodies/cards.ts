import { type Box, commonSize, heightNeeded, inset, type Paragraph } from "../Canvas";
import { widthOf } from "../fitting";
import { type Point, pointsOf } from "../points";
import type { CardLook, Sheet } from "../sheet";
import { ordinal } from "../typography";
import { drawConclusion } from "./conclusion";
import { gridOf, middleOf } from "./grid";

const PADDING = 0.25;
const NUMBER_HEIGHT = 0.7;

/** Takes the looks in turn. */
export const cardLook = ({ cards }: Sheet, index: number) => cards[index % cards.length] as CardLook;

/** A heading over its text. */
export const headed = ({ heading, text }: Point): Paragraph[] =>
  [[{ text: heading, bold: true }], [{ text }]].filter(([run]) => run?.text);

/** A card for each point, with its figure or else its number: beside its words if it is wide, or above them. */
export function drawCards(sheet: Sheet, area: Box, inOneRow = false) {
  const { canvas } = sheet;
  const points = pointsOf(sheet.spec);
  const marks = points.map(({ date, figure }, index) => figure || date || ordinal(index));
  const hasFigures = points.some(({ date, figure }) => figure || date);
  const columns = inOneRow || points.length < 4 ? points.length : points.length > 4 ? 3 : 2;
  const room = drawConclusion(sheet, area);
  const beside = gridOf(points.length, room, columns).every(([, , w, h]) => w > (hasFigures ? 2 : 1.5) * h);
  const figureHeight = points.length === 1 ? 2.3 : columns === points.length ? 1 : 0.8;
  const markHeight = hasFigures ? figureHeight : NUMBER_HEIGHT;
  const idealSize = hasFigures ? (beside ? 48 : 60 * figureHeight) : 36;

  const cardsIn = (room: Box) =>
    gridOf(points.length, room, columns).map((box, index) => {
      const [x, y, w, h] = inset(box, PADDING);
      const markWidth = Math.min(0.58 * w, Math.max(...marks.map((mark) => widthOf(mark, idealSize))));
      const mark: Box = beside ? [x, y, markWidth, h] : [x, y, w, markHeight];
      const words: Box = beside
        ? [x + markWidth + 0.2, y, w - markWidth - 0.2, h]
        : [x, y + markHeight + 0.1, w, h - markHeight - 0.1];
      const point = points[index];
      return { box, mark, words, paragraphs: point ? headed(point) : [] };
    });
  const fullCards = cardsIn(room);
  const size = commonSize(
    fullCards.map(({ paragraphs, words }) => ({ paragraphs, box: words })),
    28,
  );
  const markSize = commonSize(
    // A box without height takes a single line.
    fullCards.map(({ mark }, index) => ({ paragraphs: [marks[index] ?? ""], box: [0, 0, mark[2], 0] })),
    idealSize,
  );
  const needed = Math.max(
    ...fullCards.map(({ paragraphs, words }) => heightNeeded(paragraphs, words[2], size)),
  );
  const isRow = columns === points.length && !beside;
  const cards = isRow ? cardsIn(middleOf(room, needed + markHeight + 0.1 + 3 * PADDING)) : fullCards;

  for (const [index, { box, mark, words, paragraphs }] of cards.entries()) {
    const look = cardLook(sheet, index);
    canvas.shape("rect", box, look);
    canvas.text(marks[index] ?? "", mark, {
      size: markSize,
      color: look.accent,
      headline: true,
      valign: "middle",
    });
    canvas.paragraphs(paragraphs, words, { size, color: look.ink, valign: beside ? "middle" : "top" });
  }
}
