import {
  diversifyUpTo,
  hasFewPoints,
  isChart,
  isComparison,
  type LayoutFamily,
  notAmongLastTwo,
} from "./family.ts";

export type CleanVariant =
  | "cover_minimal"
  | "closing_clean"
  | "stat_with_image"
  | "chart_focus"
  | "three_column_text"
  | "tech_grid_2x2"
  | "process_flow";

const CLEAN_BODY_VARIANTS: CleanVariant[] = [
  "stat_with_image",
  "chart_focus",
  "three_column_text",
  "tech_grid_2x2",
  "process_flow",
];

const CLEAN_VARIANT_ALIASES: Record<string, CleanVariant> = {
  hero_full_bleed: "stat_with_image",
  stat_overlay: "stat_with_image",
  split_image_text: "stat_with_image",
  editorial_split: "three_column_text",
  centered_quote: "chart_focus",
  tech_grid_2x2: "tech_grid_2x2",
  tech_grid_1x4: "process_flow",
};

export const cleanLayouts: LayoutFamily<CleanVariant> = {
  cover: "cover_minimal",
  closing: "closing_clean",
  body: CLEAN_BODY_VARIANTS,
  aliases: CLEAN_VARIANT_ALIASES,
  candidates: (slide) => [
    isChart(slide) && "chart_focus",
    isComparison(slide) && "three_column_text",
    isComparison(slide) && "tech_grid_2x2",
    slide.slide_type === "section_intro" && "stat_with_image",
    /process|timeline|flow/.test(slide.layout_hint) && "process_flow",
    slide.bullet_points.length >= 4 && "tech_grid_2x2",
    slide.bullet_points.length >= 4 && "process_flow",
    hasFewPoints(slide) && "stat_with_image",
    "three_column_text",
  ],
  isAdmissible: notAmongLastTwo,
  lastResort: "three_column_text",
  diversify: (picks) => diversifyUpTo(4, CLEAN_BODY_VARIANTS, picks),
  showsPicture: (variant, slide) =>
    variant === "chart_focus" ? !isChart(slide) : ["cover_minimal", "stat_with_image"].includes(variant),
};
