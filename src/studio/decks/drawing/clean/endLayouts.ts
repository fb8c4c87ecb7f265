import {
  companyAndYear,
  drawBrandMark,
  fillSlideBackground,
  type Sheet,
  UNTITLED_CLOSING,
  wordmarkRuns,
} from "../sheet";
import { DECK_FONT_SIZES, isLongCjk } from "../typography";
import { drawAccentBar, drawFramedImage } from "./parts";

export async function coverMinimal(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  fillSlideBackground(sheet);
  await drawBrandMark(sheet);
  canvas.text(companyAndYear(sheet), [0.6, 0.55, 8, 0.4], {
    size: DECK_FONT_SIZES.caption,
    color: palette.accent_primary,
    headline: true,
    latin: true,
    spacing: 4,
  });
  await drawFramedImage(sheet, [8.5, 4, 4.2, 3]);
  drawAccentBar(sheet, 0.6, 4.1, 1.6);
  canvas.text(spec.title, [0.6, 4.3, 7.7, 1.6], {
    size: isLongCjk(spec.title, 12) ? 40 : 48,
    color: palette.fg_primary,
    headline: true,
    align: "left",
    valign: "top",
    shrink: true,
  });
  canvas.text(spec.narrative, [0.6, 6.1, 7.7, 0.7], { size: 16, color: palette.fg_muted, align: "left" });
  canvas.text(brand.presenter_name, [0.6, 7.05, 7, 0.3], {
    size: DECK_FONT_SIZES.small,
    color: palette.fg_primary,
    align: "left",
  });
}

export async function closingClean(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  fillSlideBackground(sheet);
  await drawBrandMark(sheet);
  drawAccentBar(sheet, 6.0665, 2.6, 1.2);
  canvas.text(spec.title || UNTITLED_CLOSING, [0.5, 3, 12.3, 1.4], {
    size: 48,
    color: palette.fg_primary,
    headline: true,
    align: "center",
    valign: "middle",
  });
  canvas.text(spec.narrative || brand.footer_text, [0.5, 4.6, 12.3, 0.7], {
    size: 16,
    color: palette.fg_muted,
    align: "center",
  });
  canvas.text(wordmarkRuns(sheet), [0.5, 6.6, 12.3, 0.4], {
    size: 14,
    headline: true,
    latin: true,
    align: "center",
    spacing: 4,
  });
}
