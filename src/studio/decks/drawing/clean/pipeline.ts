import {
  diversifyUpTo,
  hasFewPoints,
  isChart,
  isComparison,
  notAmongLastTwo,
  type Pipeline,
} from "../variants";
import { closingClean, coverMinimal } from "./endLayouts";
import { chartFocus, statWithImage } from "./figureLayouts";
import { underHeader } from "./parts";
import { markedCards, processFlow, threeColumns } from "./pointLayouts";

const CLEAN_RENDERERS = {
  cover_minimal: coverMinimal,
  closing_clean: closingClean,
  stat_with_image: underHeader(statWithImage, { size: 28, height: 0.7 }),
  chart_focus: underHeader(chartFocus),
  three_column_text: underHeader(threeColumns),
  tech_grid_2x2: underHeader(markedCards),
  process_flow: underHeader(processFlow),
};

type Variant = keyof typeof CLEAN_RENDERERS;

const CLEAN_BODY_VARIANTS: Variant[] = [
  "stat_with_image",
  "chart_focus",
  "three_column_text",
  "tech_grid_2x2",
  "process_flow",
];

const CLEAN_VARIANT_ALIASES: Record<string, Variant> = {
  hero_full_bleed: "stat_with_image",
  stat_overlay: "stat_with_image",
  split_image_text: "stat_with_image",
  editorial_split: "three_column_text",
  centered_quote: "chart_focus",
  tech_grid_2x2: "tech_grid_2x2",
  tech_grid_1x4: "process_flow",
};

/** A business report: a plain ground, framed pictures, a bar chart and numbered steps. */
export const clean: Pipeline<Variant> = {
  choosing: {
    cover: "cover_minimal",
    closing: "closing_clean",
    body: CLEAN_BODY_VARIANTS,
    aliases: CLEAN_VARIANT_ALIASES,
    candidates: (spec) => [
      isChart(spec) && "chart_focus",
      isComparison(spec) && "three_column_text",
      isComparison(spec) && "tech_grid_2x2",
      spec.slide_type === "section_intro" && "stat_with_image",
      /process|timeline|flow/.test(spec.layout_hint) && "process_flow",
      spec.bullet_points.length >= 4 && "tech_grid_2x2",
      spec.bullet_points.length >= 4 && "process_flow",
      hasFewPoints(spec) && "stat_with_image",
      "three_column_text",
    ],
    isAdmissible: notAmongLastTwo,
    lastResort: "three_column_text",
  },
  diversify: (picks) => diversifyUpTo(4, CLEAN_BODY_VARIANTS, picks),
  renderers: CLEAN_RENDERERS,
  places: {
    logo: [12.4, 0.3, 0.7, 0.3],
    wordmark: { box: [11.6, 0.3, 1.55, 0.32] },
    footer: { box: [0.6, 7.15, 6, 0.3], align: "left" },
  },
};
