/*
 * Puts the editorial look together: a renderer under each layout name, the places of logo,
 * wordmark and footer, and the look of cards. Most renderers are a body drawn into one shared box
 * and wrapped by underTitle, which adds background, section, title and brand around it.
 */
import {
  type EditorialVariant,
  editorialLayouts,
} from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/editorial";
import { drawBarChart } from "../bodies/barChart";
import { drawCards } from "../bodies/cards";
import { drawComparison } from "../bodies/comparison";
import { drawQuotation } from "../bodies/quotation";
import { drawTimeline } from "../bodies/timeline";
import { besidePicture, drawWords } from "../bodies/words";
import type { Box } from "../Canvas";
import type { Pipeline } from "../sheet";
import { SQUARE_BULLET } from "../typography";
import { underTitle } from "./parts";
import { closing, cover, editorialSplit, gallery, heroFullBleed, heroLeftPanel } from "./pictureLayouts";

/**
 * Starts 0.3 below the title box, which ends at 1.7, and ends at 6.9, above the footer at 7.15.
 * The margin is 0.6 on both sides.
 */
const BODY: Box = [0.6, 2, 12.133, 4.9];

/**
 * The counterpart, without a picture, of the three layouts that cannot be drawn without one.
 */
const words = underTitle((sheet) => drawWords(sheet, BODY));

/** A dark magazine: photographs under veils, titles in two colours and numbered cards. */
export const editorial: Pipeline<EditorialVariant> = {
  family: editorialLayouts,
  renderers: {
    cover,
    closing,
    hero_full_bleed: heroFullBleed,
    editorial_split: besidePicture(editorialSplit, words),
    stat_overlay: underTitle((sheet) => {
      const { bg_primary, fg_primary, accent_primary } = sheet.palette;
      const glass = { fill: bg_primary, transparency: 25, ink: fg_primary, accent: accent_primary };
      // The glass lets a quarter of the photograph through, so it is used only where there is one.
      // The sheet is copied with other cards, not changed, and so keeps its own for whatever is
      // drawn after the body.
      drawCards(sheet.picture ? { ...sheet, cards: [glass] } : sheet, BODY);
    }, "dimmed"),
    tech_grid_2x2: underTitle((sheet) => drawCards(sheet, BODY), "veiled"),
    tech_grid_1x4: underTitle((sheet) => drawCards(sheet, BODY, true), "veiled"),
    centered_quote: underTitle((sheet) => drawQuotation(sheet, BODY), "veiled"),
    hero_left_panel: besidePicture(heroLeftPanel, words),
    gallery_3up: besidePicture(gallery, words),
    timeline_horizontal: underTitle((sheet) => drawTimeline(sheet, BODY)),
    comparison_dark: underTitle((sheet) => {
      const { bg_primary, bg_secondary, accent_primary, fg_primary, fg_muted } = sheet.palette;
      // The old state steps back with muted ink and a thin outline; the new one has the accent
      // colour and an outline twice as wide.
      const before = {
        fill: bg_primary,
        outline: { color: fg_muted, width: 1 },
        ink: fg_muted,
        accent: fg_muted,
      };
      const after = {
        fill: bg_secondary,
        outline: { color: accent_primary, width: 2 },
        ink: fg_primary,
        accent: accent_primary,
      };
      drawComparison(sheet, BODY, [before, after], SQUARE_BULLET);
    }),
    bar_chart: underTitle((sheet) => drawBarChart(sheet, BODY)),
  },
  places: {
    logo: [11.15, 0.2, 2, 0.5],
    wordmark: { box: [11.6, 0.2, 1.55, 0.32] },
    footer: { box: [10.5, 7.15, 2.6, 0.3], align: "right" },
  },
  // A function of the palette, so that the cards take on the colours of the deck at hand.
  cards: ({ bg_primary, accent_primary, fg_primary }) => [
    {
      fill: bg_primary,
      outline: { color: accent_primary, width: 2 },
      ink: fg_primary,
      accent: accent_primary,
    },
  ],
};
