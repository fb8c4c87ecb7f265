import * as z from "zod/mini";
import { type Box, DECK_SLIDE_WIDTH, type TextStyle, WHOLE_SLIDE } from "../Canvas";
import { drawBrandMark, drawDeckFooter, fillSlideBackground, type Sheet } from "../sheet";
import { DECK_FONT_SIZES, splitTitleColors } from "../typography";

export const SMALL_TITLE = DECK_FONT_SIZES.sectionTitle - 4;

const text = z.catch(z.string(), "");
const points = z.catch(z.array(z.string()), []);
const metadataSchema = z.object({
  section_title: text,
  left_header: text,
  compare_left: text,
  right_header: text,
  compare_right: text,
  left_points: points,
  right_points: points,
});

export const metadataOf = ({ spec }: Sheet) =>
  metadataSchema.safeParse(spec.metadata).data ?? metadataSchema.parse({});

export function drawTintedBackground(sheet: Sheet) {
  fillSlideBackground(sheet);
  sheet.canvas.rect(WHOLE_SLIDE, sheet.palette.bg_secondary, { transparency: 60 });
}

/** The picture over the whole slide, darkened most where the title stands. */
export async function drawHeroBackground(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  if (!(await canvas.image(spec.image_url, WHOLE_SLIDE))) drawTintedBackground(sheet);
  canvas.rect(WHOLE_SLIDE, palette.bg_primary, { transparency: 65 });
  canvas.rect([0, 5.625, DECK_SLIDE_WIDTH, 1.875], palette.bg_primary, { transparency: 50 });
}

/** The picture as a mere shimmer behind the content. */
export async function drawVeiledBackground({ canvas, spec, palette }: Sheet) {
  const pictured = await canvas.image(spec.image_url, WHOLE_SLIDE);
  canvas.rect(WHOLE_SLIDE, palette.bg_primary, { transparency: pictured ? 10 : 0 });
}

export function drawTitle({ canvas, spec, palette }: Sheet, box: Box, style: TextStyle, untitled = "") {
  const runs = splitTitleColors(spec.title || untitled, palette.fg_primary, palette.accent_primary);
  canvas.text(runs, box, { headline: true, align: "left", ...style });
}

const SPEAKING_TYPES = ["comparison", "timeline"];

/** The slide's type, where that says something to a reader. */
export const typeLabel = ({ spec: { slide_type } }: Sheet) =>
  SPEAKING_TYPES.includes(slide_type) ? slide_type : "";

export function drawKicker({ canvas, palette }: Sheet, label: string, box: Box) {
  canvas.text((label || "INSIGHTS").toUpperCase(), box, {
    size: DECK_FONT_SIZES.caption,
    color: palette.accent_primary,
    headline: true,
    latin: true,
    spacing: 4,
  });
}

export function drawNarrative({ canvas, spec, palette }: Sheet, box: Box, style?: Partial<TextStyle>) {
  canvas.text(spec.narrative, box, {
    size: DECK_FONT_SIZES.body,
    color: palette.fg_muted,
    align: "left",
    ...style,
  });
}

export async function drawBrand(sheet: Sheet) {
  await drawBrandMark(sheet);
  drawDeckFooter(sheet);
}
