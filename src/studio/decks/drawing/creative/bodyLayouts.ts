import type { Box } from "../Canvas";
import { labelled, leadingFigure } from "../points";
import { drawBrandMark, drawDeckFooter, fillSlideBackground, type Sheet } from "../sheet";
import { nonBlankPoints } from "../slideSpec";
import { ordinal, ROUND_BULLET } from "../typography";
import {
  CREATIVE_BLUE,
  CREATIVE_ORANGE,
  CREATIVE_YELLOW,
  drawCornerBlock,
  drawCreativeDecorations,
  drawTiltedImage,
} from "./parts";

const TITLE_BOX: Box = [0.5, 0.55, 11.5, 0.9];

export async function statGiant(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const { figure, caption } = leadingFigure(spec);
  fillSlideBackground(sheet);
  drawCornerBlock(sheet, "bottomRight", -6);
  await drawCreativeDecorations(sheet);
  canvas.text(spec.title.toUpperCase(), [0.5, 0.6, 11.5, 0.45], {
    size: 11,
    color: CREATIVE_YELLOW,
    headline: true,
    latin: true,
    spacing: 5,
  });
  canvas.text(figure || "98%", [0.3, 1.4, 8.2, 3.6], {
    size: 120,
    color: CREATIVE_BLUE,
    headline: true,
    latin: true,
    align: "left",
    valign: "middle",
    shrink: true,
  });
  canvas.text(caption, [0.5, 5.05, 7.5, 0.4], { size: 9, color: palette.fg_primary, bold: true, spacing: 3 });
  await drawTiltedImage(sheet, [9, 1.6, 3.6, 3.6], 5, CREATIVE_ORANGE);
  canvas.list(nonBlankPoints(spec).slice(1, 4), [0.5, 5.6, 8, 1.4], {
    size: 13,
    color: palette.fg_primary,
    gap: 6,
  });
  canvas.rect([0.5, 5.45, 2.5, 0.05], CREATIVE_ORANGE);
  drawDeckFooter(sheet);
}

export async function tripleColorBlock(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const points = nonBlankPoints(spec);
  const blocks: { box: Box; rotate: number; fill: string; color: string }[] = [
    { box: [0.5, 1.7, 4.6, 5.2], rotate: -2, fill: CREATIVE_BLUE, color: palette.fg_primary },
    { box: [5.5, 1.7, 7.3, 2.5], rotate: 1.5, fill: CREATIVE_ORANGE, color: palette.fg_primary },
    { box: [5.5, 4.4, 7.3, 2.5], rotate: -1.5, fill: CREATIVE_YELLOW, color: palette.bg_primary },
  ];
  fillSlideBackground(sheet);
  await drawBrandMark(sheet);
  canvas.text(spec.title, TITLE_BOX, { size: 32, color: palette.fg_primary, headline: true, align: "left" });
  for (const [index, { box, rotate, fill, color }] of blocks.entries()) {
    const [x, y, width, height] = box;
    const { label, description } = labelled(points[index] ?? "", `Point ${index + 1}`);
    canvas.rect(box, fill, { rotate });
    canvas.text(ordinal(index), [x + 0.3, y + 0.2, 1.6, 1], {
      size: 48,
      color,
      headline: true,
      align: "left",
      valign: "top",
    });
    canvas.text(label, [x + 0.3, y + 1.3, width - 0.6, 0.8], {
      size: 18,
      color,
      headline: true,
      align: "left",
    });
    canvas.text(description, [x + 0.3, y + 2.1, width - 0.6, height - 2.3], {
      size: 12,
      color,
      align: "left",
      valign: "top",
    });
  }
  drawDeckFooter(sheet);
}

export async function imageCollage(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const points = nonBlankPoints(spec).slice(0, 3);
  const words: Box = [9.4, 4.2, 3.4, 2.5];
  fillSlideBackground(sheet);
  drawCornerBlock(sheet, "topLeft", 6);
  await drawCreativeDecorations(sheet);
  canvas.text(spec.title, TITLE_BOX, {
    size: 30,
    color: palette.fg_primary,
    headline: true,
    align: "left",
    shrink: true,
  });
  await drawTiltedImage(sheet, [0.7, 1.8, 4.6, 4.4], -5, CREATIVE_YELLOW);
  await drawTiltedImage(sheet, [5.6, 2, 3, 2.4], 4, CREATIVE_ORANGE, { zoom: 1.8, x: 1, y: 0.3 });
  await drawTiltedImage(sheet, [6.2, 4.5, 2.6, 2.1], -3, CREATIVE_BLUE, { zoom: 1.8, x: 0, y: 0.9 });
  canvas.shape("ellipse", [9.4, 2.3, 1.6, 1.6], { fill: CREATIVE_BLUE });
  canvas.shape("ellipse", [9.7, 2.6, 1, 1], { outline: { color: CREATIVE_YELLOW, width: 2 } });
  if (points.length > 0)
    canvas.list(points, words, { size: 13, color: palette.fg_primary, bullet: ROUND_BULLET, gap: 8 });
  else canvas.text(spec.narrative, words, { size: 13, color: palette.fg_primary, valign: "top" });
  drawDeckFooter(sheet);
}
