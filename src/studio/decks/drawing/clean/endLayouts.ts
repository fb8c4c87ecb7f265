/*
 * Draws the first and last slides of the clean look, which place their own brand mark and title
 * instead of standing under the common header. Both first ask whether the slide has points, and
 * shift the title and narrative up to clear a band for them.
 */
import { drawEndPoints } from "../bodies/endPoints";
import { pointsOf } from "../points";
import { companyAndYear, drawBrandMark, type Sheet, UNTITLED_CLOSING, wordmarkRuns } from "../sheet";
import { DECK_FONT_SIZES } from "../typography";
import { drawAccentBar, drawFramedImage } from "./parts";

export function coverMinimal(sheet: Sheet) {
  const { canvas, spec, palette, brand, picture } = sheet;
  drawBrandMark(sheet);
  canvas.text(companyAndYear(sheet), [0.6, 0.55, 8, 0.4], {
    size: DECK_FONT_SIZES.caption,
    color: palette.accent_primary,
    headline: true,
    spacing: 4,
  });
  // Title, bar and narrative are all measured from the foot. With points the title ends at 2.7,
  // the bar stands at 2.95 and the narrative runs from 3.25 to 4.55; without, they stand 2.2
  // lower.
  const [top, foot] = pointsOf(spec).length > 0 ? [1, 4.7] : [1.6, 6.9];
  const width = picture ? 7.4 : 12.133;
  if (picture) drawFramedImage(sheet, picture, [8.5, top, 4.2, foot - top]);
  canvas.text(spec.title, [0.6, top, width, foot - top - 2], {
    size: 54,
    color: palette.fg_primary,
    headline: true,
    valign: "bottom",
  });
  drawAccentBar(sheet, 0.6, foot - 1.75, 1.6);
  canvas.text(spec.narrative, [0.6, foot - 1.45, width, 1.3], { size: 24, color: palette.fg_muted });
  // Called even without points, when this area lies across the narrative; the layout relies on
  // nothing being drawn then.
  drawEndPoints(sheet, [0.6, 5, 12.133, 1.9]);
  canvas.text(brand.presenter_name, [0.6, 7.05, 7, 0.3], {
    size: DECK_FONT_SIZES.small,
    color: palette.fg_primary,
    align: "left",
  });
}

export function closingClean(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  drawBrandMark(sheet);
  const top = pointsOf(spec).length > 0 ? 0.8 : 2.6;
  // Half of 1.2 past 6.0665 is 6.6665, the middle of the body's width.
  drawAccentBar(sheet, 6.0665, top, 1.2);
  canvas.text(spec.title || UNTITLED_CLOSING, [0.5, top + 0.4, 12.3, 1.4], {
    size: 48,
    color: palette.fg_primary,
    headline: true,
    align: "center",
    valign: "middle",
  });
  canvas.text(spec.narrative || brand.footer_text, [1.5, top + 2, 10.3, 1], {
    size: 24,
    color: palette.fg_muted,
    align: "center",
  });
  drawEndPoints(sheet, [0.6, 4, 12.133, 2.3]);
  canvas.text(wordmarkRuns(sheet), [0.5, 6.6, 12.3, 0.4], {
    size: 14,
    headline: true,
    align: "center",
    spacing: 4,
  });
}
