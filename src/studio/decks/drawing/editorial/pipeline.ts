import {
  type EditorialVariant,
  editorialLayouts,
} from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/editorial";
import type { Pipeline } from "../sheet";
import {
  closing,
  cover,
  editorialSplit,
  gallery,
  heroFullBleed,
  heroLeftPanel,
  statOverlay,
} from "./pictureLayouts";
import { centeredQuote, comparison, gridOfFour, rowOfFour, timeline } from "./textLayouts";

/** A dark magazine: photographs under veils, titles in two colours and numbered cards. */
export const editorial: Pipeline<EditorialVariant> = {
  family: editorialLayouts,
  renderers: {
    cover,
    closing,
    hero_full_bleed: heroFullBleed,
    editorial_split: editorialSplit,
    stat_overlay: statOverlay,
    tech_grid_2x2: gridOfFour,
    tech_grid_1x4: rowOfFour,
    centered_quote: centeredQuote,
    hero_left_panel: heroLeftPanel,
    gallery_3up: gallery,
    timeline_horizontal: timeline,
    comparison_dark: comparison,
  },
  places: {
    logo: [12.4, 0.2, 0.7, 0.3],
    wordmark: { box: [11.6, 0.2, 1.55, 0.32] },
    footer: { box: [10.5, 7.15, 2.6, 0.3], align: "right" },
  },
};
