import { type Box, inset, type View } from "../Canvas";
import { drawBrandMark, type Sheet } from "../sheet";

export const CREATIVE_ORANGE = "FF6B35";
export const CREATIVE_YELLOW = "FFEB3B";
export const CREATIVE_BLUE = "4FB8FF";

/** A tilted block that runs off the slide. */
export function drawCornerBlock(
  { canvas, palette }: Sheet,
  corner: "topLeft" | "bottomRight",
  angle: number,
) {
  if (corner === "topLeft") canvas.rect([-4, -3, 12, 8], palette.bg_secondary, { rotate: -angle });
  else canvas.rect([5, 4, 12, 8], palette.bg_secondary, { rotate: angle });
}

/** The brand mark, and three small shapes where no text stands. */
export async function drawCreativeDecorations(sheet: Sheet) {
  const { canvas, palette } = sheet;
  // The circle stands below the brand mark, which it would otherwise hide.
  canvas.shape("ellipse", [11.8, 0.7, 0.6, 0.6], { fill: CREATIVE_YELLOW });
  canvas.shape("triangle", [9.6, 6.75, 0.6, 0.5], { fill: CREATIVE_ORANGE, rotate: 15 });
  canvas.shape("diamond", [12.9, 7, 0.35, 0.35], { fill: palette.accent_primary });
  await drawBrandMark(sheet);
}

export async function drawTiltedImage(
  { canvas, spec, palette }: Sheet,
  box: Box,
  angle: number,
  frame: string,
  view?: View,
) {
  canvas.rect(inset(box, -0.08), frame, { rotate: angle });
  await canvas.imageOrPanel(spec.image_url, box, palette.bg_secondary, { rotate: angle, view });
}
