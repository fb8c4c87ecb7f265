import { type Box, inset, WHOLE_SLIDE } from "../Canvas";
import { embeddedFigure } from "../points";
import { drawBrandMark, drawDeckFooter, fillSlideBackground, type Sheet, UNTITLED_CLOSING } from "../sheet";
import { containsCjk, DECK_FONT_SIZES, SQUARE_BULLET } from "../typography";
import {
  drawBrand,
  drawHeroBackground,
  drawKicker,
  drawNarrative,
  drawTintedBackground,
  drawTitle,
  metadataOf,
  SMALL_TITLE,
  typeLabel,
} from "./parts";

const { hero, sectionTitle, body, caption } = DECK_FONT_SIZES;

export async function cover(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  await drawHeroBackground(sheet);
  await drawBrandMark(sheet);
  drawKicker(sheet, brand.company_name, [0.6, 0.5, 6, 0.4]);
  drawTitle(sheet, [0.6, 4.3, 12, 2], { size: 68, valign: "bottom" });
  const subline = [brand.presenter_name, spec.narrative].filter(Boolean).join("  ·  ");
  canvas.text(subline, [0.6, 6.5, 9.5, 0.55], { size: body, color: palette.fg_muted, align: "left" });
  drawDeckFooter(sheet);
}

function heroTitleSize(title: string): number {
  if (!containsCjk(title)) return title.length >= 40 ? 44 : hero;
  if (title.length >= 14) return 40;
  return title.length >= 10 ? 48 : 56;
}

export async function heroFullBleed(sheet: Sheet) {
  await drawHeroBackground(sheet);
  await drawBrandMark(sheet);
  drawTitle(sheet, [0.6, 4.3, 12, 1.3], {
    size: heroTitleSize(sheet.spec.title),
    valign: "bottom",
    shrink: true,
  });
  drawNarrative(sheet, [0.6, 5.8, 11.5, 1.3], { size: 14, valign: "top", shrink: true });
  drawDeckFooter(sheet);
}

export async function closing(sheet: Sheet) {
  const { canvas, spec, palette, brand } = sheet;
  if (spec.image_url) {
    await drawHeroBackground(sheet);
    canvas.rect(WHOLE_SLIDE, palette.bg_primary, { transparency: 30 });
  } else drawTintedBackground(sheet);
  await drawBrandMark(sheet);
  drawTitle(sheet, [0.5, 2.6, 12.3, 1.6], { size: 64, align: "center", valign: "middle" }, UNTITLED_CLOSING);
  canvas.text(spec.narrative || brand.footer_text, [0.5, 4.4, 12.3, 0.7], {
    size: body + 4,
    color: palette.fg_muted,
    align: "center",
  });
  canvas.text(brand.footer_text, [0.5, 6.5, 12.3, 0.5], {
    size: 18,
    color: palette.accent_primary,
    headline: true,
    latin: true,
    align: "center",
    spacing: 6,
  });
}

export async function statOverlay(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  const stat = embeddedFigure(spec);
  await drawHeroBackground(sheet);
  await drawBrandMark(sheet);
  canvas.text(stat.figure, [0.6, 2.4, 12, 2.4], {
    size: 140,
    color: palette.accent_primary,
    headline: true,
    latin: true,
    align: "left",
    valign: "middle",
  });
  canvas.text(stat.caption, [0.6, 4.9, 12, 1], {
    size: 26,
    color: palette.fg_primary,
    headline: true,
    align: "left",
  });
  canvas.list(spec.bullet_points.slice(1, 4), [0.6, 6, 9.5, 1], { size: body, color: palette.fg_muted });
  drawDeckFooter(sheet);
}

const sectionOf = (sheet: Sheet) => metadataOf(sheet).section_title || typeLabel(sheet);

function drawPointsOrNarrative(sheet: Sheet, box: Box, size: number) {
  const points = sheet.spec.bullet_points.slice(0, 5);
  if (points.length === 0) drawNarrative(sheet, box, { valign: "top" });
  sheet.canvas.list(points, box, { size, color: sheet.palette.fg_primary, bullet: SQUARE_BULLET, gap: 8 });
}

export async function editorialSplit(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  fillSlideBackground(sheet);
  await canvas.imageOrPanel(spec.image_url, [0, 0, 6.4, 7.5], palette.bg_secondary);
  canvas.rect([6.4, 0, 6.933, 7.5], palette.bg_primary);
  drawKicker(sheet, sectionOf(sheet), [6.9, 0.6, 5.933, 0.35]);
  drawTitle(sheet, [6.9, 1.2, 6.233, 2.2], { size: sectionTitle, valign: "top" });
  drawPointsOrNarrative(sheet, [6.9, 3.6, 6.233, 3], body + 2);
  await drawBrand(sheet);
}

export async function heroLeftPanel(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  fillSlideBackground(sheet);
  await canvas.imageOrPanel(spec.image_url, [5.6, 0, 7.733, 7.5], palette.bg_secondary);
  canvas.rect([0, 0, 5.6, 7.5], palette.bg_secondary);
  canvas.rect([5.56, 1, 0.04, 5], palette.accent_primary);
  drawKicker(sheet, sectionOf(sheet), [0.5, 0.6, 4.6, 0.35]);
  drawTitle(sheet, [0.5, 1.2, 4.9, 2.4], { size: SMALL_TITLE, valign: "top", shrink: true });
  drawPointsOrNarrative(sheet, [0.5, 3.8, 4.9, 3], body);
  await drawBrand(sheet);
}

/** One picture over three frames, from its left to its right. */
export async function gallery(sheet: Sheet) {
  const { canvas, spec, palette } = sheet;
  fillSlideBackground(sheet);
  drawTitle(sheet, [0.6, 0.6, 12, 0.9], { size: SMALL_TITLE, shrink: true });
  drawNarrative(sheet, [0.6, 1.55, 12, 0.5]);
  for (const index of [0, 1, 2]) {
    const x = 0.3965 + 4.27 * index;
    const frame: Box = [x, 2.4, 4, 3.5];
    canvas.rect(inset(frame, -0.04), palette.accent_primary);
    const view = { zoom: 2, x: index / 2, y: 0.5 };
    await canvas.imageOrPanel(spec.image_url, frame, palette.bg_secondary, { view });
    canvas.text(spec.bullet_points[index]?.toUpperCase() ?? "", [x, 6.05, 4, 0.5], {
      size: caption,
      color: palette.fg_muted,
      headline: true,
      latin: true,
      align: "left",
      valign: "top",
      spacing: 3,
    });
  }
  await drawBrand(sheet);
}
