/*
 * Draws text slides at fixed places: four cards as a grid or a row, a quotation, a timeline and a
 * comparison. Each function lays its background before anything else, since later shapes cover
 * earlier ones, and waits for it where it is a veiled picture. The words come from the slide's
 * bullet points, title and narrative, and for the comparison from its metadata first. Footer or
 * brand close the slide.
 */
import { firstCharacters } from "@/platform/text/firstCharacters";
import { type Box, DECK_SLIDE_WIDTH } from "../Canvas";
import { milestone } from "../points";
import { drawDeckFooter, fillSlideBackground, type Sheet } from "../sheet";
import { nonBlankPoints } from "../slideSpec";
import { DECK_FONT_SIZES, ordinal, SQUARE_BULLET } from "../typography";
import {
  drawBrand,
  drawKicker,
  drawTitle,
  drawVeiledBackground,
  metadataOf,
  SMALL_TITLE,
  typeLabel,
} from "./parts";

const { sectionTitle, body, caption } = DECK_FONT_SIZES;
/**
 * Serves as the number of the card and of its point alike. The places are fixed for four, so the
 * number of points moves no card.
 */
const FOUR_CARDS = [0, 1, 2, 3];

function drawCard({ canvas, palette }: Sheet, box: Box) {
  canvas.rect(box, palette.bg_primary, { outline: { color: palette.accent_primary, width: 2 } });
}

/**
 * Number and point each come as a box with its font size, so that grid and row can share this.
 * Where a card has no point, its number stands alone.
 */
function drawCardTexts(
  { canvas, spec, palette }: Sheet,
  index: number,
  number: [Box, number],
  point: [Box, number],
) {
  canvas.text(ordinal(index), number[0], { size: number[1], color: palette.accent_primary, headline: true });
  canvas.text(spec.bullet_points[index] ?? "", point[0], {
    size: point[1],
    color: palette.fg_primary,
    headline: true,
    valign: "top",
  });
}

export async function gridOfFour(sheet: Sheet) {
  await drawVeiledBackground(sheet);
  drawKicker(sheet, typeLabel(sheet), [0.6, 0.4, 8, 0.3]);
  drawTitle(sheet, [0.6, 0.8, 12, 1], { size: SMALL_TITLE });
  for (const index of FOUR_CARDS) {
    // Two columns and two rows: index 3 gives x 6.8 and y 4.55, so the last card ends at 12.75 and
    // 6.9. The gaps are 0.25 across and 0.2 down.
    const x = 0.6 + 6.2 * (index % 2);
    const y = 2 + 2.55 * Math.floor(index / 2);
    drawCard(sheet, [x, y, 5.95, 2.35]);
    drawCardTexts(
      sheet,
      index,
      [[x + 0.3, y + 0.25, 1, 0.5], 28],
      [[x + 0.3, y + 0.95, 5.35, 1.4], body + 2],
    );
  }
  drawDeckFooter(sheet);
}

export async function rowOfFour(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  await drawVeiledBackground(sheet);
  drawTitle(sheet, [0.6, 0.7, 12, 1.2], { size: sectionTitle, align: "center" });
  // The box is only 0.6 high, hence the cut.
  canvas.text(firstCharacters(spec.narrative, 120), [1.5, 2, 10.3, 0.6], {
    size: body,
    color: palette.fg_muted,
    align: "center",
  });
  for (const index of FOUR_CARDS) {
    // The fourth card starts at 9.9165 and ends at 12.8665, which leaves the same 0.4665 on the
    // right as on the left.
    const x = 0.4665 + 3.15 * index;
    drawCard(sheet, [x, 3, 2.95, 3.6]);
    // Drawn after the card, so that it covers the upper outline.
    canvas.rect([x, 3, 2.95, 0.08], palette.accent_primary);
    drawCardTexts(sheet, index, [[x + 0.25, 3.3, 1, 0.5], 22], [[x + 0.25, 4, 2.45, 2.4], body]);
  }
  await drawBrand(sheet);
}

export async function centeredQuote(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const source = spec.bullet_points[0] || spec.narrative;
  await drawVeiledBackground(sheet);
  // The mark's box reaches to 3 and that of the words starts at 2.4. Drawn first, the mark lies
  // beneath them.
  canvas.text("“", [0.6, 1, 2, 2], {
    size: 200,
    color: palette.accent_primary,
    headline: true,
    align: "left",
    valign: "top",
  });
  canvas.text(spec.title || spec.narrative, [1.5, 2.4, 10.3, 3], {
    size: 38,
    color: palette.fg_primary,
    headline: true,
    bold: false,
    italic: true,
    align: "center",
    valign: "middle",
  });
  // An empty source stays empty, or a dash would stand there alone.
  canvas.text(source && `— ${source}`, [1.5, 5.6, 10.3, 0.5], {
    size: body,
    color: palette.accent_primary,
    align: "center",
  });
  await drawBrand(sheet);
}

export async function timeline(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  // At least four stops, so the division by count - 1 below never meets zero. From five points on
  // there are five stops, and later points are not drawn.
  const count = spec.bullet_points.length > 4 ? 5 : 4;
  fillSlideBackground(sheet);
  drawTitle(sheet, [0.6, 0.6, 12, 0.9], { size: SMALL_TITLE, shrink: true });
  canvas.rect([1, 4, 11.333, 0.04], palette.fg_muted);
  for (let index = 0; index < count; index++) {
    // The stops spread evenly from 1 to 12.333; five of them stand at 1, 3.833, 6.667, 9.5 and
    // 12.333.
    const centre = 1 + (11.333 * index) / (count - 1);
    const color = index % 2 === 0 ? palette.accent_primary : palette.accent_secondary;
    const { label, description } = milestone(spec.bullet_points[index] ?? "");
    // The outer ones are narrower, or their texts would run off the slide.
    const width = 2 * Math.min(1.2, centre - 0.2, DECK_SLIDE_WIDTH - 0.2 - centre);
    // For the first stop, at 1, the width is 1.6 and the text starts at 0.2. Inner ones are 2.4
    // wide.
    const left = centre - width / 2;
    // The dot's middle is at 4.02, as is that of the line, which it covers because it comes later.
    canvas.shape("ellipse", [centre - 0.15, 3.87, 0.3, 0.3], { fill: color });
    canvas.text(label, [left, 2.6, width, 0.5], {
      size: 22,
      color,
      headline: true,
      latin: true,
      align: "center",
    });
    canvas.text(description, [left, 4.4, width, 2.2], {
      size: body,
      color: palette.fg_primary,
      align: "center",
      valign: "top",
    });
  }
  await drawBrand(sheet);
}

function sidesOf(sheet: Sheet) {
  const { left_points, right_points } = metadataOf(sheet);
  // One filled side is enough for the metadata to win; the other then stays empty and the bullet
  // points are not used.
  if (left_points.length + right_points.length > 0) return { left: left_points, right: right_points };
  const points = nonBlankPoints(sheet.spec);
  // An odd point goes to the left: five are parted into three and two.
  const half = Math.ceil(points.length / 2);
  return { left: points.slice(0, half), right: points.slice(half) };
}

export async function comparison(sheet: Sheet) {
  const { canvas, palette } = sheet;
  const { left_header, compare_left, right_header, compare_right } = metadataOf(sheet);
  const { left, right } = sidesOf(sheet);
  const columns = [
    {
      x: 0.6,
      header: left_header || compare_left || "现状 / NOW",
      points: left,
      accent: palette.fg_muted,
      color: palette.fg_muted,
    },
    {
      x: 7.133,
      header: right_header || compare_right || "未来 / NEXT",
      points: right,
      accent: palette.accent_primary,
      color: palette.fg_primary,
    },
  ];
  fillSlideBackground(sheet);
  drawTitle(sheet, [0.6, 0.5, 12, 0.9], { size: SMALL_TITLE, shrink: true });
  // Its middle is that of the slide, 6.6665, and the columns keep 0.4565 away from it on either
  // side.
  canvas.rect([6.6565, 2, 0.02, 4.7], palette.fg_muted, { transparency: 60 });
  for (const { x, header, points, accent, color } of columns) {
    canvas.text(header.toUpperCase(), [x, 2, 5.6, 0.5], {
      size: caption + 2,
      color: accent,
      headline: true,
      latin: true,
      align: "left",
      spacing: 4,
    });
    canvas.rect([x, 2.55, 5.6, 0.04], accent);
    // Five points a side at most; further ones are left out.
    canvas.list(points.slice(0, 5), [x, 2.85, 5.6, 3.7], {
      size: body + 1,
      color,
      bullet: SQUARE_BULLET,
      gap: 10,
    });
  }
  await drawBrand(sheet);
}
