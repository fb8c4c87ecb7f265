/*
 * Holds what the clean layouts share: the body area, the hairline colour, the accent bar, the
 * framed picture and the header that wraps a body.
 */
import { type Box, inset } from "../Canvas";
import type { Picture } from "../picture";
import { drawBrandMark, drawDeckFooter, type Renderer, type Sheet } from "../sheet";

export const CLEAN_HAIRLINE = "E2E8F0";

/**
 * Starts 0.3 below the title's box and ends at 6.9, above the footer. Bodies measure themselves
 * against it.
 */
export const CLEAN_BODY: Box = [0.6, 2, 12.133, 4.9];

export function drawAccentBar({ canvas, palette }: Sheet, x: number, y: number, width: number) {
  canvas.rect([x, y, width, 0.06], palette.accent_primary);
}

export function drawFramedImage({ canvas, palette }: Sheet, picture: Picture, box: Box) {
  canvas.rect(box, palette.bg_secondary, { outline: { color: palette.accent_primary, width: 1.5 } });
  // The small inset keeps the picture from covering the frame, which is drawn first and so lies
  // beneath.
  canvas.picture(picture, inset(box, 0.04));
}

/** A layout between the cover and the closing: its body under the accent bar and the title, above the footer. */
export function underHeader(drawBody: (sheet: Sheet) => void): Renderer {
  return (sheet) => {
    const { canvas, spec, palette } = sheet;
    drawBrandMark(sheet);
    drawAccentBar(sheet, 0.6, 0.6, 1.6);
    canvas.text(spec.title, [0.6, 0.8, 12.133, 0.9], {
      size: 34,
      color: palette.fg_primary,
      headline: true,
      valign: "middle",
    });
    drawBody(sheet);
    drawDeckFooter(sheet);
  };
}
