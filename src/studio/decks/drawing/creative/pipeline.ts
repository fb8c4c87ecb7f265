/*
 * Maps each creative layout variant to its drawing function and sets the places and card looks of
 * the style. Bodies are wrapped by onPoster, which lays a tilted block in the chosen corner and
 * adds title and footer; the cover and the closing do this work themselves.
 */
import {
  type CreativeVariant,
  creativeLayouts,
} from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/creative";
import { drawBarChart } from "../bodies/barChart";
import { cardLook, drawCards } from "../bodies/cards";
import { drawComparison } from "../bodies/comparison";
import { drawQuotation } from "../bodies/quotation";
import { drawTimeline } from "../bodies/timeline";
import { besidePicture, drawWords } from "../bodies/words";
import type { Pipeline, Sheet } from "../sheet";
import { ROUND_BULLET } from "../typography";
import { imageCollage, statGiant } from "./bodyLayouts";
import { closingGradient, coverDiagonal } from "./endLayouts";
import { CREATIVE_BLUE, CREATIVE_BODY, CREATIVE_ORANGE, CREATIVE_YELLOW, onPoster } from "./parts";

/**
 * Stands in for both picture layouts when a slide has no picture.
 */
const drawPosterWords = (sheet: Sheet) => drawWords(sheet, CREATIVE_BODY);

/** A poster: tilted blocks and pictures, three loud colours and giant figures. */
export const creative: Pipeline<CreativeVariant> = {
  family: creativeLayouts,
  renderers: {
    cover_diagonal: coverDiagonal,
    closing_gradient: closingGradient,
    stat_giant: onPoster("bottomRight", besidePicture(statGiant, drawPosterWords)),
    triple_color_block: onPoster("topLeft", (sheet) => drawCards(sheet, CREATIVE_BODY)),
    image_collage_rotated: onPoster("topLeft", besidePicture(imageCollage, drawPosterWords)),
    timeline: onPoster("bottomRight", (sheet) => drawTimeline(sheet, CREATIVE_BODY)),
    comparison: onPoster("topLeft", (sheet) =>
      drawComparison(sheet, CREATIVE_BODY, [cardLook(sheet, 0), cardLook(sheet, 2)], ROUND_BULLET),
    ),
    bar_chart: onPoster("bottomRight", (sheet) => drawBarChart(sheet, CREATIVE_BODY)),
    quotation: onPoster("bottomRight", (sheet) => drawQuotation(sheet, CREATIVE_BODY)),
  },
  places: {
    logo: [11.15, 0.2, 2, 0.5],
    wordmark: { box: [11.5, 0.3, 1.65, 0.32], spacing: 2, color: CREATIVE_YELLOW },
    footer: { box: [0.5, 7.15, 6, 0.3], align: "left", spacing: 3 },
  },
  // Text and accent both take the colour of the slide's ground, to stand out from the loud fills.
  // The tilt changes sign from one card to the next, so that neighbours in a row do not lean
  // alike.
  cards({ bg_primary }) {
    const card = (fill: string, rotate: number) => ({ fill, rotate, ink: bg_primary, accent: bg_primary });
    return [card(CREATIVE_BLUE, -1), card(CREATIVE_ORANGE, 1), card(CREATIVE_YELLOW, -1)];
  },
};
