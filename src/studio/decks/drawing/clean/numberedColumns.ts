/*
 * Sets the points side by side, each under a numbered circle, with one type size for all. The size
 * comes from the height that the conclusion leaves, and the tallest text then decides how high the
 * whole row is. When the type would get too small, a wide list takes the place of the columns.
 */
import { cardLook } from "../bodies/cards";
import { drawConclusion } from "../bodies/conclusion";
import { gridOf, middleOf } from "../bodies/grid";
import { headed } from "../bodies/pointText";
import { drawWideList } from "../bodies/wideList";
import { type Box, commonSize, heightNeeded } from "../Canvas";
import { LEAST_POINT_SIZE } from "../fitting";
import { pointsOf } from "../points";
import type { Sheet } from "../sheet";
import { ordinal } from "../typography";
import { CLEAN_BODY, CLEAN_HAIRLINE } from "./parts";

const DIAMETER = 1.4;
/**
 * The words begin 0.4 below the foot of the circle.
 */
const WORDS_TOP = DIAMETER + 0.4;

/** A numbered circle over each point: joined by arrows for steps, else parted by lines. */
export function numberedColumns(sheet: Sheet, joined: boolean) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const gap = 0.5;
  const columns = gridOf(points.length, CLEAN_BODY, points.length, gap);
  const width = columns[0]?.[2] ?? 0;
  const paragraphs = points.map(headed);
  // Handed to drawConclusion and then run again on the area it returns, so that the size suits the
  // height really in use. The room for the circle is taken off first: a height of 4.9 leaves 3.1
  // for words.
  const sizeIn = ([, , , height]: Box) =>
    commonSize(
      paragraphs.map((words) => ({ paragraphs: words, box: [0, 0, width, height - WORDS_TOP] })),
      28,
    );
  const area = drawConclusion(sheet, CLEAN_BODY, sizeIn);
  const size = sizeIn(area);
  if (size < LEAST_POINT_SIZE) return drawWideList(sheet, CLEAN_BODY);
  // The longest text sets the height for all, which keeps the circles on one line.
  const needed = Math.max(...paragraphs.map((words) => heightNeeded(words, width, size)));
  const [, top, , height] = middleOf(area, WORDS_TOP + needed + 0.2);
  for (const [index, [x, , w]] of columns.entries()) {
    const { accent } = cardLook(sheet, index);
    const circle: Box = [x + (w - DIAMETER) / 2, top, DIAMETER, DIAMETER];
    const middle = top + DIAMETER / 2;
    if (index > 0 && joined) {
      // The distance between two neighbouring circles: columns 3 wide with a gap of 0.5 leave 2.1.
      // The line starts 0.1 after the earlier circle and stops 0.15 before this one, under the
      // arrowhead.
      const room = w + gap - DIAMETER;
      canvas.rect([circle[0] - room + 0.1, middle - 0.015, room - 0.25, 0.03], palette.accent_primary);
      canvas.shape("triangle", [circle[0] - 0.27, middle - 0.1, 0.2, 0.2], {
        fill: palette.accent_primary,
        rotate: 90,
      });
    } else if (index > 0) canvas.rect([x - gap / 2, top, 0.015, height], CLEAN_HAIRLINE);
    canvas.shape("ellipse", circle, { fill: palette.bg_secondary, outline: { color: accent, width: 1.8 } });
    canvas.text(ordinal(index), circle, {
      size: 36,
      color: accent,
      headline: true,
      align: "center",
      valign: "middle",
    });
    canvas.paragraphs(paragraphs[index] ?? [], [x, top + WORDS_TOP, w, height - WORDS_TOP], {
      size,
      color: palette.fg_primary,
      // Many short lines are hard to read from the middle.
      align: size < 20 ? "left" : "center",
    });
  }
}
