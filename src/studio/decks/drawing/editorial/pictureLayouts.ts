import { drawEndPoints } from "../bodies/endPoints";
import { gridOf } from "../bodies/grid";
import { drawPointList, inOneLine } from "../bodies/pointText";
import { type Box, commonSize, inset } from "../Canvas";
import { heightOf } from "../fitting";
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

export async function cover(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  const hasPoints = pointsOf(spec).length > 0;
  const foot = hasPoints ? 4.6 : 7.1;
  await (hasPoints ? drawDimmedBackground(sheet) : drawHeroBackground(sheet));
  await drawBrandMark(sheet);
  drawKicker(sheet, brand.company_name, [0.6, 0.5, 6, 0.4]);
  drawTitle(sheet, [0.6, foot - 3.6, 12, 2.6], { size: 68, valign: "bottom" });
  const subline = [brand.presenter_name, spec.narrative].filter(Boolean).join("  ·  ");
  canvas.text(subline, [0.6, foot - 0.8, 9.7, 0.8], { size: 24, color: palette.fg_primary, align: "left" });
  drawEndPoints(sheet, [0.6, 4.95, 12.133, 1.95]);
  drawDeckFooter(sheet);
}

export async function heroFullBleed(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  await drawHeroBackground(sheet);
  await drawBrandMark(sheet);
  drawTitle(sheet, [0.6, 3.2, 12, 2.4], { size: hero, valign: "bottom" });
  canvas.text(spec.narrative, [0.6, 5.8, 11.5, 1.2], { size: 24, color: palette.fg_primary });
  drawDeckFooter(sheet);
}

export async function closing(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  await drawDimmedBackground(sheet);
  await drawBrandMark(sheet);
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
  const titleHeight = Math.min(2.4, heightOf([sheet.spec.title], w, titleSize));
  const top = y + 0.5 + titleHeight + 0.35;
  drawSection(sheet, [x, y, w, 0.35]);
  drawTitle(sheet, [x, y + 0.5, w, titleHeight], { size: titleSize });
  drawPointList(sheet, pointsOf(sheet.spec), [x, top, w, y + h - top], { size: 26, bullet: SQUARE_BULLET });
}

export async function editorialSplit(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  await canvas.imageOrPanel(spec.image_url, [0, 0, 6.4, 7.5], palette.bg_secondary);
  drawTextColumn(sheet, [6.9, 0.7, 5.9, 6.2], sectionTitle);
  await drawBrand(sheet);
}

export async function heroLeftPanel(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  await canvas.imageOrPanel(spec.image_url, [5.6, 0, 7.733, 7.5], palette.bg_secondary);
  canvas.picture(SHADE, [5.6, 0, 7.733, 7.5]);
  canvas.rect([0, 0, 5.6, 7.5], palette.bg_secondary);
  canvas.rect([5.56, 1, 0.04, 5], palette.accent_primary);
  drawTextColumn(sheet, [0.5, 0.7, 4.7, 6.2], SMALL_TITLE);
  await drawBrand(sheet);
}

/** One picture over a frame for each point, from its left to its right. */
export async function gallery(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const points = pointsOf(spec);
  const frames = gridOf(points.length, [0.6, 2, 12.133, 3.3], points.length, 0.3);
  const captions = frames.map(([x, , w]): Box => [x, 5.55, w, 1.4]);
  const texts = points.map((point) => inOneLine(point));
  const size = commonSize(
    captions.map((box, index) => ({ paragraphs: [texts[index] ?? ""], box })),
    24,
  );
  drawTitle(sheet, [0.6, 0.8, 12.133, 0.9], { size: SMALL_TITLE, valign: "middle" });
  for (const [index, frame] of frames.entries()) {
    canvas.rect(inset(frame, -0.04), palette.accent_primary);
    const view = { zoom: 2, x: index / Math.max(1, frames.length - 1), y: 0.5 };
    await canvas.imageOrPanel(spec.image_url, frame, palette.bg_secondary, { view });
    canvas.text(texts[index] ?? "", captions[index] ?? frame, { size, color: palette.fg_primary });
  }
  await drawBrand(sheet);
}
