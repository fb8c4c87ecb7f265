import type { LayoutFamily } from "../../../../supabase/functions/_shared/catalogues/deckLayouts/family";
import type { BrandKit } from "./brandKit";
import type { Box, Canvas, ShapeStyle, TextStyle } from "./Canvas";
import type { DeckPalette } from "./palettes";
import type { Picture } from "./picture";
import type { SlideSpec } from "./slideSpec";
import { DECK_FONT_SIZES, type Run } from "./typography";

/** Where a family of layouts puts the brand. */
export interface BrandPlaces {
  logo: Box;
  wordmark: { box: Box; spacing?: number; color?: string };
  footer: { box: Box } & Pick<TextStyle, "align" | "spacing">;
}

/** A card's ground, the colour of its words, and that of its number and marks. */
export interface CardLook extends ShapeStyle {
  ink: string;
  accent: string;
}
type CardLooks = [CardLook, ...CardLook[]];

/** One slide, and all that a layout needs to draw it. */
export interface Sheet {
  canvas: Canvas;
  spec: SlideSpec;
  /** Null if the layout shows none, or if there is none to be had. */
  picture: Picture | null;
  logo: Picture | null;
  palette: DeckPalette;
  brand: BrandKit;
  places: BrandPlaces;
  /** Cards take these looks in turn. */
  cards: CardLooks;
}

export type Renderer = (sheet: Sheet) => void;

/** A family of layouts, and how each is drawn. */
export interface Pipeline<Variant extends string> {
  family: LayoutFamily<Variant>;
  renderers: Record<Variant, Renderer>;
  places: BrandPlaces;
  cards(palette: DeckPalette): CardLooks;
}

export const UNTITLED_CLOSING = "Thank You";

/** "Zumi.Chat" in two colours, parted before its first dot. */
export function wordmarkRuns({ brand: { footer_text }, palette, places }: Sheet): Run[] {
  const dot = Math.max(0, footer_text.indexOf("."));
  return [
    { text: footer_text.slice(0, dot), color: places.wordmark.color ?? palette.accent_primary },
    { text: footer_text.slice(dot), color: palette.fg_primary },
  ].filter(({ text }) => text);
}

/** The logo at the top right, or the wordmark when there is none to be had. */
export function drawBrandMark(sheet: Sheet) {
  const { canvas, brand, places, logo } = sheet;
  if (!brand.show_logo_top_right) return;
  if (logo) return canvas.logo(logo, places.logo);
  const { box, spacing } = places.wordmark;
  canvas.text(wordmarkRuns(sheet), box, { size: 12, headline: true, align: "right", spacing });
}

export function drawDeckFooter({ canvas, brand, palette, places }: Sheet) {
  if (!brand.show_footer) return;
  const { box, ...style } = places.footer;
  canvas.text(brand.footer_text, box, {
    size: DECK_FONT_SIZES.small,
    color: palette.fg_muted,
    ...style,
  });
}

export const companyAndYear = ({ brand }: Sheet) =>
  [brand.company_name.toUpperCase(), new Date().getFullYear()].filter(Boolean).join(" · ");
