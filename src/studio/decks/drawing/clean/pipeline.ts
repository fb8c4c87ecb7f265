/*
 * Maps each clean layout variant to the function that draws it, and gives the fixed places and
 * card looks of this style. Bodies are wrapped by underHeader, which adds title, brand mark and
 * footer around them, while the cover and the closing draw their own surroundings.
 */
import {
  type CleanVariant,
  cleanLayouts,
} from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/clean";
import { drawBarChart } from "../bodies/barChart";
import { drawCards } from "../bodies/cards";
import { drawComparison } from "../bodies/comparison";
import { drawQuotation } from "../bodies/quotation";
import { drawTimeline } from "../bodies/timeline";
import { besidePicture, drawWords } from "../bodies/words";
import type { Pipeline } from "../sheet";
import { ROUND_BULLET } from "../typography";
import { closingClean, coverMinimal } from "./endLayouts";
import { numberedColumns } from "./numberedColumns";
import { CLEAN_BODY, CLEAN_HAIRLINE, underHeader } from "./parts";
import { statWithImage } from "./statWithImage";

/** A business report: a plain ground, framed pictures, a bar chart and numbered steps. */
export const clean: Pipeline<CleanVariant> = {
  family: cleanLayouts,
  renderers: {
    cover_minimal: coverMinimal,
    closing_clean: closingClean,
    stat_with_image: underHeader(besidePicture(statWithImage, (sheet) => drawWords(sheet, CLEAN_BODY))),
    chart_focus: underHeader((sheet) => drawBarChart(sheet, CLEAN_BODY)),
    three_column_text: underHeader((sheet) => numberedColumns(sheet, false)),
    tech_grid_2x2: underHeader((sheet) => drawCards(sheet, CLEAN_BODY)),
    process_flow: underHeader((sheet) => numberedColumns(sheet, true)),
    timeline: underHeader((sheet) => drawTimeline(sheet, CLEAN_BODY)),
    comparison: underHeader((sheet) => {
      const { bg_secondary, accent_primary, fg_primary, fg_muted } = sheet.palette;
      // The first side is filled and has a muted accent; the second has an outline instead and the
      // strong accent, which draws the eye to it.
      const before = { fill: bg_secondary, ink: fg_primary, accent: fg_muted };
      const outline = { color: accent_primary, width: 1.5 };
      const after = { outline, ink: fg_primary, accent: accent_primary };
      drawComparison(sheet, CLEAN_BODY, [before, after], ROUND_BULLET);
    }),
    quotation: underHeader((sheet) => drawQuotation(sheet, CLEAN_BODY)),
  },
  places: {
    logo: [11.15, 0.25, 2, 0.5],
    wordmark: { box: [11.6, 0.3, 1.55, 0.32] },
    footer: { box: [0.6, 7.15, 6, 0.3], align: "left" },
  },
  // A card has the fill of the slide's ground, so its outline and accent are what set it apart.
  // The order of the four accents matters, as looks are picked by index.
  cards({ bg_primary, fg_primary }) {
    const outline = { color: CLEAN_HAIRLINE, width: 1.5 };
    const card = (accent: string) => ({ fill: bg_primary, outline, ink: fg_primary, accent });
    return [card("2563EB"), card("F59E0B"), card("10B981"), card("8B5CF6")];
  },
};
