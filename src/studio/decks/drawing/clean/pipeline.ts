import {
  type CleanVariant,
  cleanLayouts,
} from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/clean";
import type { Pipeline } from "../sheet";
import { closingClean, coverMinimal } from "./endLayouts";
import { chartFocus, statWithImage } from "./figureLayouts";
import { underHeader } from "./parts";
import { markedCards, processFlow, threeColumns } from "./pointLayouts";

/** A business report: a plain ground, framed pictures, a bar chart and numbered steps. */
export const clean: Pipeline<CleanVariant> = {
  family: cleanLayouts,
  renderers: {
    cover_minimal: coverMinimal,
    closing_clean: closingClean,
    stat_with_image: underHeader(statWithImage, { size: 28, height: 0.7 }),
    chart_focus: underHeader(chartFocus),
    three_column_text: underHeader(threeColumns),
    tech_grid_2x2: underHeader(markedCards),
    process_flow: underHeader(processFlow),
  },
  places: {
    logo: [12.4, 0.3, 0.7, 0.3],
    wordmark: { box: [11.6, 0.3, 1.55, 0.32] },
    footer: { box: [0.6, 7.15, 6, 0.3], align: "left" },
  },
};
