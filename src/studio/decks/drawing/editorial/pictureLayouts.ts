/*
 * Draws the slides that a picture shapes. Cover, hero and closing take a sheet alone and lay their
 * words over a background of the whole slide; the other three are handed a picture and set it
 * beside or above the text. Boxes are x, y, width and height in inches on a slide of 13.333 by
 * 7.5. What is drawn later lies over what came before, so backgrounds come first and the brand or
 * the footer last.
 */
import { drawEndPoints } from "../bodies/endPoints";
import { gridOf } from "../bodies/grid";
import { drawPointList, inOneLine } from "../bodies/pointText";
import { type Box, bulletIndent, commonSize, heightNeeded, inset } from "../Canvas";
import { heightOf } from "../fitting";
import type { Picture } from "../picture";
import { pointsOf } from "../points";
import { drawBrandMark, drawDeckFooter, type Sheet, UNTITLED_CLOSING } from "../sheet";
import { DECK_FONT_SIZES, SQUARE_BULLET } from "../typography";
import {
  drawBrand,
  drawDimmedBackground,
  drawHeroBackground,
  drawKicker,
  drawSection,
  drawTitle,
  SHADE,
  SMALL_TITLE,
} from "./parts";

const { hero, sectionTitle } = DECK_FONT_SIZES;

export function cover(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  const hasPoints = pointsOf(spec).length > 0;
  // The foot of title and subline together, from which both are placed upwards. With points the
  // title takes 1.0 to 3.6 and the subline 3.8 to 4.6, above the points at 4.95; without them the
  // two move down by 2.5.
  const foot = hasPoints ? 4.6 : 7.1;
  hasPoints ? drawDimmedBackground(sheet) : drawHeroBackground(sheet);
  drawBrandMark(sheet);
  drawKicker(sheet, brand.company_name, [0.6, 0.5, 6, 0.4]);
  drawTitle(sheet, [0.6, foot - 3.6, 12, 2.6], { size: 68, valign: "bottom" });
  // Empty parts are dropped before joining, or the separator would stand beside nothing.
  const subline = [brand.presenter_name, spec.narrative].filter(Boolean).join("  ·  ");
  canvas.text(subline, [0.6, foot - 0.8, 9.7, 0.8], { size: 24, color: palette.fg_primary, align: "left" });
  drawEndPoints(sheet, [0.6, 4.95, 12.133, 1.95]);
  drawDeckFooter(sheet);
}

export function heroFullBleed(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  drawHeroBackground(sheet);
  drawBrandMark(sheet);
  drawTitle(sheet, [0.6, 3.2, 12, 2.4], { size: hero, valign: "bottom" });
  canvas.text(spec.narrative, [0.6, 5.8, 11.5, 1.2], { size: 24, color: palette.fg_primary });
  drawDeckFooter(sheet);
}

export function closing(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  drawDimmedBackground(sheet);
  drawBrandMark(sheet);
  // With points the title ends at 2.7 and its line at 3.9, just above the points at 4. Without
  // them both move down by 1.5 towards the middle.
  const top = pointsOf(spec).length > 0 ? 0.7 : 2.2;
  drawTitle(sheet, [0.5, top, 12.3, 2], { size: 64, align: "center", valign: "middle" }, UNTITLED_CLOSING);
  canvas.text(spec.narrative || brand.footer_text, [1.5, top + 2.2, 10.3, 1], {
    size: 24,
    color: palette.fg_muted,
    align: "center",
  });
  drawEndPoints(sheet, [0.6, 4, 12.133, 2.3]);
  canvas.text(brand.footer_text, [0.5, 6.5, 12.3, 0.5], {
    size: 18,
    color: palette.accent_primary,
    headline: true,
    align: "center",
    spacing: 6,
  });
}

/** The section, the title, and the points in the room that the title leaves. */
function drawTextColumn(sheet: Sheet, [x, y, w, h]: Box, titleSize: number) {
  const points = pointsOf(sheet.spec);
  // Measured at 20 points, less than the 26 asked for below, so that the title need not give way
  // to points of the full size.
  const needed = heightNeeded(
    points.map((point) => inOneLine(point)),
    w - bulletIndent(20),
    20,
  );
  // The 0.85 is the 0.5 above the title and the 0.35 below it. In a column 6.2 high, points that
  // need 3.5 leave the title 1.85; points that need 5 would leave 0.35, so it gets 1.2.
  const most = Math.max(1.2, Math.min(2.4, h - 0.85 - needed));
  const titleHeight = Math.min(most, heightOf([sheet.spec.title], w, titleSize));
  const top = y + 0.5 + titleHeight + 0.35;
  drawSection(sheet, [x, y, w, 0.35]);
  drawTitle(sheet, [x, y + 0.5, w, titleHeight], { size: titleSize });
  drawPointList(sheet, points, [x, top, w, y + h - top], { size: 26, bullet: SQUARE_BULLET });
}

export function editorialSplit(sheet: Sheet, picture: Picture) {
  sheet.canvas.picture(picture, [0, 0, 6.4, 7.5]);
  drawTextColumn(sheet, [6.9, 0.7, 5.9, 6.2], sectionTitle);
  drawBrand(sheet);
}

export function heroLeftPanel(sheet: Sheet, picture: Picture) {
  const { canvas, palette } = sheet;
  canvas.picture(picture, [5.6, 0, 7.733, 7.5]);
  canvas.stretched(SHADE, [5.6, 0, 7.733, 7.5]);
  // The panel ends at 5.6, where the picture begins. The accent line covers its last 0.04 and so
  // has to follow it.
  canvas.rect([0, 0, 5.6, 7.5], palette.bg_secondary);
  canvas.rect([5.56, 1, 0.04, 5], palette.accent_primary);
  drawTextColumn(sheet, [0.5, 0.7, 4.7, 6.2], SMALL_TITLE);
  drawBrand(sheet);
}

/** One picture over a frame for each point, from its left to its right. */
export function gallery(sheet: Sheet, picture: Picture) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const frames = gridOf(points.length, [0.6, 2, 12.133, 3.3], points.length, 0.3);
  // The captions share one top, 0.25 below the foot of the frames at 5.3, which holds only while
  // the frames stand in one row.
  const captions = frames.map(([x, , w]): Box => [x, 5.55, w, 1.4]);
  const texts = points.map((point) => inOneLine(point));
  const size = commonSize(
    captions.map((box, index) => ({ paragraphs: [texts[index] ?? ""], box })),
    24,
  );
  drawTitle(sheet, [0.6, 0.8, 12.133, 0.9], { size: SMALL_TITLE, valign: "middle" });
  for (const [index, frame] of frames.entries()) {
    // Larger than the frame by 0.04 on each side and drawn before the picture, so that just a rim
    // of it remains.
    canvas.rect(inset(frame, -0.04), palette.accent_primary);
    // Three frames look at 0, 0.5 and 1 across the picture. The lower bound of 1 keeps a single
    // frame from dividing zero by zero.
    const view = { zoom: 2, x: index / Math.max(1, frames.length - 1), y: 0.5 };
    canvas.picture(picture, frame, { view });
    canvas.text(texts[index] ?? "", captions[index] ?? frame, { size, color: palette.fg_primary });
  }
  drawBrand(sheet);
}
