/*
 * Draws the opening and closing slides of the creative look, from the back to the front: tilted
 * blocks first, then decorations, then words. As later shapes cover earlier ones, a block moved
 * further down the code would hide text. Points, where there are any, push the title and narrative
 * up.
 */
import { drawEndPoints } from "../bodies/endPoints";
import { pointsOf } from "../points";
import { companyAndYear, type Sheet, UNTITLED_CLOSING } from "../sheet";
import { DECK_FONT_SIZES } from "../typography";
import {
  CREATIVE_BLUE,
  CREATIVE_ORANGE,
  CREATIVE_YELLOW,
  drawCornerBlock,
  drawCreativeDecorations,
  drawTiltedImage,
} from "./parts";

export function coverDiagonal(sheet: Sheet) {
  const { canvas, spec, palette, brand, picture } = sheet;
  drawCornerBlock(sheet, "bottomRight", 8);
  // Has the same 8 degrees as the corner block, so the two run parallel; a change to one angle
  // needs the other.
  if (picture) canvas.rect([8, 3.6, 12, 0.18], CREATIVE_BLUE, { rotate: 8 });
  drawCreativeDecorations(sheet);
  const width = picture ? 7.6 : 12.3;
  if (picture) drawTiltedImage(sheet, picture, [8.5, 1.3, 4.1, 3], -4, CREATIVE_YELLOW);
  canvas.text(companyAndYear(sheet), [0.5, 0.55, 8, 0.4], {
    size: 10,
    color: CREATIVE_YELLOW,
    headline: true,
    spacing: 6,
  });
  // The narrative ends here and the title 1 above it. With points that is 4.6 and 3.6, which
  // clears the list at 4.95; without, 7.1 and 6.1.
  const foot = pointsOf(spec).length > 0 ? 4.6 : 7.1;
  canvas.text(spec.title, [0.5, 1.1, width, foot - 2.1], {
    size: 72,
    color: palette.fg_primary,
    headline: true,
    align: "left",
    valign: "bottom",
  });
  canvas.text(spec.narrative, [0.5, foot - 0.8, width, 0.8], { size: 22, color: CREATIVE_BLUE });
  drawEndPoints(sheet, [0.5, 4.95, 12.3, 1.95]);
  canvas.text(brand.presenter_name, [0.5, 7.1, 6, 0.3], {
    size: DECK_FONT_SIZES.small,
    color: palette.fg_muted,
    align: "left",
  });
}

export function closingGradient(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  const title = spec.title || UNTITLED_CLOSING;
  // With points, the title stands higher, beside the circle, and the blocks lower.
  const [top, width, ground] = pointsOf(spec).length > 0 ? [0.7, 8.9, 6.2] : [2.1, 12.3, 5.8];
  // The blocks start left of the slide and are 18 wide, so that their tilted ends stay out of
  // sight.
  canvas.rect([-2, ground - 1.3, 18, 6], palette.bg_secondary, { rotate: -5 });
  canvas.rect([-2, ground, 18, 4], CREATIVE_BLUE, { rotate: -3 });
  canvas.rect([-2, 6.9, 18, 2.5], CREATIVE_ORANGE, { rotate: -1 });
  drawCreativeDecorations(sheet);
  canvas.shape("ellipse", [9.6, 0.6, 1.8, 1.8], { fill: CREATIVE_YELLOW });
  // With points the title's box ends at 9.4, just short of the circle at 9.6.
  canvas.text(title, [0.5, top, width, 2], {
    size: 84,
    color: palette.fg_primary,
    headline: true,
    align: "left",
    valign: "middle",
  });
  canvas.text(spec.narrative || brand.footer_text, [0.5, top + 2.2, 11.5, 0.8], {
    size: 24,
    color: CREATIVE_YELLOW,
    align: "left",
    spacing: 2,
  });
  drawEndPoints(sheet, [0.5, 3.75, 12.3, 2]);
  // Follows the ground down, so that it stays on the blue block: at 6.3 with points, at 5.9
  // without.
  canvas.text(brand.footer_text, [0.5, ground + 0.1, 12.3, 0.5], {
    size: 22,
    color: palette.bg_primary,
    headline: true,
    align: "right",
    spacing: 4,
  });
}
