/*
 * Sets two lists against each other in panels of equal size. The sides come from the slide's
 * metadata or, failing that, from its points cut in half. Both lists share one text size, found
 * first with and without room for a conclusion; the panels are then made as high as the longer
 * list needs and centred in the room.
 */
import * as z from "zod/mini";
import { type Box, bulletIndent, commonSize, heightNeeded, type Paragraph } from "../Canvas";
import { pointsOf } from "../points";
import type { CardLook, Sheet } from "../sheet";
import type { SlideSpec } from "../slideSpec";
import { drawConclusion } from "./conclusion";
import { GAP, gridOf, middleOf } from "./grid";
import { inOneLine } from "./pointText";

const PADDING = 0.35;
/** The height of a panel's heading and its rule. */
const HEAD = 1.15;
const LARGEST = 30;

const text = z.catch(z.string(), "");
/**
 * One entry that is not a string empties the whole list, while the other fields keep their values.
 */
const lines = z.catch(z.array(z.string()), []);
const sidesSchema = z.catch(
  z.object({ left_header: text, right_header: text, left_points: lines, right_points: lines }),
  { left_header: "", right_header: "", left_points: [], right_points: [] },
);

/** An outline that names no sides has the first half of its points stand against the second. */
function sidesOf(spec: SlideSpec): { header: string; points: Paragraph[] }[] {
  const { left_header, right_header, left_points, right_points } = sidesSchema.parse(spec.metadata);
  const points = pointsOf(spec).map((point) => inOneLine(point));
  // The first side gets the odd one: five points become three and two.
  const half = Math.ceil(points.length / 2);
  // One filled list is enough for the points to be left out, and the other side then stays empty.
  // Headers alone do not count.
  const isNamed = left_points.length + right_points.length > 0;
  return [
    { header: left_header, points: isNamed ? left_points : points.slice(0, half) },
    { header: right_header, points: isNamed ? right_points : points.slice(half) },
  ];
}

/** Two panels side by side. */
export function drawComparison(sheet: Sheet, area: Box, looks: [CardLook, CardLook], bullet: string) {
  const { canvas, spec } = sheet;
  const sides = sidesOf(spec);
  // One header is enough to lower both lists, so that they start level.
  const head = sides.some(({ header }) => header) ? HEAD : PADDING;
  const width = (area[2] - GAP) / 2 - 2 * PADDING;
  // Reckoned with the indent of the largest size. The indent at the final size is no wider, so the
  // words have at least this width when drawn.
  const listWidth = width - bulletIndent(LARGEST);
  const sizeIn = ([, , , height]: Box) =>
    commonSize(
      sides.map(({ points }) => ({ paragraphs: points, box: [0, 0, listWidth, height - head - 0.2] })),
      LARGEST,
    );
  const room = drawConclusion(sheet, area, sizeIn);
  const size = sizeIn(room);
  const needed = Math.max(...sides.map(({ points }) => heightNeeded(points, listWidth, size)));
  const panels = gridOf(2, middleOf(room, head + needed + 2 * PADDING), 2);
  for (const [index, { header, points }] of sides.entries()) {
    const [panel, look] = [panels[index], looks[index]];
    if (!panel || !look) continue;
    const [x, y, , height] = panel;
    const left = x + PADDING;
    canvas.shape("rect", panel, look);
    canvas.text(header, [left, y + 0.15, width, 0.7], {
      size: 28,
      color: look.accent,
      headline: true,
      valign: "middle",
    });
    // A rectangle is drawn even for an empty header, unlike text, hence the check.
    if (header) canvas.rect([left, y + 0.9, width, 0.04], look.accent);
    canvas.paragraphs(points, [left, y + head, width, height - head], { size, color: look.ink, bullet });
  }
}
