/*
 * Describes one family of slide layouts to the planner in `family.ts`, as tables and a few small
 * rules. The planner weighs a slide's alias, then the candidates, against `kinds` and `room`, and
 * lastly lets `diversify` replace repeats.
 */
import { diversifyUpTo, type LayoutFamily, notAmongLastTwo } from "./family.ts";

export type CleanVariant =
  | "cover_minimal"
  | "closing_clean"
  | "stat_with_image"
  | "chart_focus"
  | "three_column_text"
  | "tech_grid_2x2"
  | "process_flow"
  | "timeline"
  | "comparison"
  | "quotation";

const CLEAN_BODY_VARIANTS: CleanVariant[] = [
  "stat_with_image",
  "chart_focus",
  "three_column_text",
  "tech_grid_2x2",
  "process_flow",
  "timeline",
  "comparison",
  "quotation",
];

const CLEAN_VARIANT_ALIASES: Record<string, CleanVariant> = {
  hero_full_bleed: "stat_with_image",
  stat_overlay: "stat_with_image",
  split_image_text: "stat_with_image",
  editorial_split: "three_column_text",
  tech_grid_2x2: "tech_grid_2x2",
};

export const cleanLayouts: LayoutFamily<CleanVariant> = {
  cover: "cover_minimal",
  closing: "closing_clean",
  body: CLEAN_BODY_VARIANTS,
  kinds: {
    comparison: "comparison",
    timeline: "timeline",
    data_chart: "chart_focus",
    figures: "tech_grid_2x2",
    steps: "process_flow",
    quotation: "quotation",
  },
  room: {
    stat_with_image: { points: [0, 6], letters: 450 },
    three_column_text: { points: [2, 3] },
    tech_grid_2x2: { points: [2, 6] },
  },
  aliases: CLEAN_VARIANT_ALIASES,
  // Only a proposal: a variant is also checked against `room`. A plain slide of five short points
  // gets `tech_grid_2x2` first, since `three_column_text` ends at three.
  candidates: (slide) => [
    (slide.layout_hint === "gallery" || slide.bullet_points.length < 3) && "stat_with_image",
    slide.bullet_points.length >= 4 && "tech_grid_2x2",
    "three_column_text",
  ],
  isAdmissible: notAmongLastTwo,
  lastResort: "stat_with_image",
  // Aims at four different body variants, and settles for fewer if the slides suit no others.
  diversify: (picks, suits) => diversifyUpTo(4, CLEAN_BODY_VARIANTS, picks, suits),
  picturedVariants: ["cover_minimal", "stat_with_image"],
};
