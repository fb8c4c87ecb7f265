import * as z from "zod/mini";
import { type Box, type TextStyle, WHOLE_SLIDE } from "../Canvas";
import { drawBrandMark, drawDeckFooter, type Renderer, type Sheet } from "../sheet";
import { DECK_FONT_SIZES, splitTitleColors } from "../typography";

export const SMALL_TITLE = DECK_FONT_SIZES.sectionTitle - 4;

const sectionSchema = z.catch(z.object({ section_title: z.string() }), { section_title: "" });

/** A picture's shadow, deepest at the top, where the brand stands, and at the foot. The writer has no gradients. */
export const SHADE =
  "data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAADACAQAAABvqMETAAAARElEQVR42mPinMfE8Asv+o3K+I3KgKA/SAw4+svE8J+JgYFixMjEwMzEwIQDMeLmYmXjYhApTlCQoBRNSUoUEC+F4AIAUKghY9UIQjIAAAAASUVORK5CYII=";

/** The picture over the whole slide, darkened most where the title stands. */
export function drawHeroBackground({ canvas, picture, palette }: Sheet) {
  if (picture) canvas.picture(picture, WHOLE_SLIDE);
  else canvas.rect(WHOLE_SLIDE, palette.bg_secondary, { transparency: 60 });
  canvas.rect(WHOLE_SLIDE, palette.bg_primary, { transparency: 65 });
  canvas.stretched(SHADE, WHOLE_SLIDE);
}

/** The picture dark enough for words all over it. */
export function drawDimmedBackground(sheet: Sheet) {
  drawHeroBackground(sheet);
  sheet.canvas.rect(WHOLE_SLIDE, sheet.palette.bg_primary, { transparency: 45 });
}

/** The picture as a mere shimmer behind the content. */
function drawVeiledBackground({ canvas, picture, palette }: Sheet) {
  if (!picture) return;
  canvas.picture(picture, WHOLE_SLIDE);
  canvas.rect(WHOLE_SLIDE, palette.bg_primary, { transparency: 10 });
}

export function drawTitle({ canvas, spec, palette }: Sheet, box: Box, style: TextStyle, untitled = "") {
  const runs = splitTitleColors(spec.title || untitled, palette.fg_primary, palette.accent_primary);
  canvas.text(runs, box, { headline: true, align: "left", ...style });
}

export function drawKicker({ canvas, palette }: Sheet, label: string, box: Box) {
  canvas.text(label.toUpperCase(), box, {
    size: DECK_FONT_SIZES.caption + 2,
    color: palette.accent_primary,
    headline: true,
    spacing: 4,
  });
}

/** The part of the deck that the slide belongs to. */
export function drawSection(sheet: Sheet, box: Box) {
  drawKicker(sheet, sectionSchema.parse(sheet.spec.metadata).section_title, box);
}

export function drawBrand(sheet: Sheet) {
  drawBrandMark(sheet);
  drawDeckFooter(sheet);
}

const BACKGROUNDS = { dimmed: drawDimmedBackground, veiled: drawVeiledBackground };

/** A layout with its body under the section and the title. Its picture, if it shows one, is its background. */
export function underTitle(
  drawBody: (sheet: Sheet) => void,
  background?: keyof typeof BACKGROUNDS,
): Renderer {
  return (sheet) => {
    if (background) BACKGROUNDS[background](sheet);
    drawSection(sheet, [0.6, 0.45, 8, 0.3]);
    drawTitle(sheet, [0.6, 0.8, 12.133, 0.9], { size: SMALL_TITLE, valign: "middle" });
    drawBody(sheet);
    drawBrand(sheet);
  };
}
