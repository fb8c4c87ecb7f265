import { type Box, inset, type View } from "../Canvas";
import type { Picture } from "../picture";
import { drawBrandMark, drawDeckFooter, type Renderer, type Sheet } from "../sheet";

export const CREATIVE_ORANGE = "FF6B35";
export const CREATIVE_YELLOW = "FFEB3B";
export const CREATIVE_BLUE = "4FB8FF";

export const CREATIVE_BODY: Box = [0.6, 2, 12.133, 4.8];

/** A tilted block that runs off the slide. */
export function drawCornerBlock(
  { canvas, palette }: Sheet,
  corner: "topLeft" | "bottomRight",
  angle: number,
) {
  if (corner === "topLeft") canvas.rect([-4, -3, 12, 8], palette.bg_secondary, { rotate: -angle });
  else canvas.rect([5, 4, 12, 8], palette.bg_secondary, { rotate: angle });
}

/** The brand mark, and two small shapes where no text stands. */
export function drawCreativeDecorations(sheet: Sheet) {
  const { canvas, palette } = sheet;
  canvas.shape("triangle", [9.6, 7, 0.4, 0.35], { fill: CREATIVE_ORANGE, rotate: 15 });
  canvas.shape("diamond", [12.9, 7, 0.35, 0.35], { fill: palette.accent_primary });
  drawBrandMark(sheet);
}

export function drawTiltedImage(
  { canvas }: Sheet,
  picture: Picture,
  box: Box,
  angle: number,
  frame: string,
  view?: View,
) {
  canvas.rect(inset(box, -0.08), frame, { rotate: angle });
  canvas.picture(picture, box, { rotate: angle, view });
}

/** A layout between the cover and the closing: its body on a tilted block, under a loud title. */
export function onPoster(corner: "topLeft" | "bottomRight", drawBody: (sheet: Sheet) => void): Renderer {
  return (sheet) => {
    const { canvas, spec, palette } = sheet;
    drawCornerBlock(sheet, corner, 6);
    drawCreativeDecorations(sheet);
    canvas.text(spec.title, [0.6, 0.65, 12.133, 1], {
      size: 40,
      color: palette.fg_primary,
      headline: true,
      valign: "middle",
    });
    drawBody(sheet);
    drawDeckFooter(sheet);
  };
}
