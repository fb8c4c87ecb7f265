import { type Box, inset } from "../Canvas";
import { drawBrandMark, drawDeckFooter, fillSlideBackground, type Renderer, type Sheet } from "../sheet";

export const CLEAN_HAIRLINE = "E2E8F0";

export const accentOutline = ({ palette }: Sheet) => ({
  outline: { color: palette.accent_primary, width: 1.5 },
});

export function drawAccentBar({ canvas, palette }: Sheet, x: number, y: number, width: number) {
  canvas.rect([x, y, width, 0.06], palette.accent_primary);
}

export async function drawFramedImage(sheet: Sheet, box: Box) {
  sheet.canvas.rect(box, sheet.palette.bg_secondary, accentOutline(sheet));
  await sheet.canvas.image(sheet.spec.image_url, inset(box, 0.04));
}

/** A layout between the cover and the closing: its body under the accent bar and the title, above the footer. */
export function underHeader(
  drawBody: (sheet: Sheet) => void | Promise<void>,
  title = { size: 32, height: 0.8 },
): Renderer {
  return async (sheet) => {
    const { canvas, spec, palette } = sheet;
    fillSlideBackground(sheet);
    await drawBrandMark(sheet);
    drawAccentBar(sheet, 0.6, 0.6, 1.6);
    canvas.text(spec.title, [0.6, 0.85, 11.5, title.height], {
      size: title.size,
      color: palette.fg_primary,
      headline: true,
      align: "left",
    });
    await drawBody(sheet);
    drawDeckFooter(sheet);
  };
}
