import { hasFewPoints, isChart, isComparison, type LayoutFamily, timesPicked } from "./family.ts";

export type EditorialVariant =
  | "cover"
  | "closing"
  | "hero_full_bleed"
  | "editorial_split"
  | "stat_overlay"
  | "tech_grid_2x2"
  | "tech_grid_1x4"
  | "centered_quote"
  | "hero_left_panel"
  | "gallery_3up"
  | "timeline_horizontal"
  | "comparison_dark";

const EDITORIAL_BODY_VARIANTS: EditorialVariant[] = [
  "hero_full_bleed",
  "editorial_split",
  "stat_overlay",
  "tech_grid_2x2",
  "tech_grid_1x4",
  "centered_quote",
  "hero_left_panel",
  "gallery_3up",
  "timeline_horizontal",
  "comparison_dark",
];

const EDITORIAL_VARIANT_ALIASES: Record<string, EditorialVariant> = {
  ...Object.fromEntries(EDITORIAL_BODY_VARIANTS.map((variant) => [variant, variant])),
  hero: "hero_full_bleed",
  split: "editorial_split",
  stat: "stat_overlay",
  grid: "tech_grid_2x2",
  list: "tech_grid_1x4",
  quote: "centered_quote",
  multi_image: "gallery_3up",
  gallery: "gallery_3up",
  timeline: "timeline_horizontal",
  mirror_split: "hero_left_panel",
  hero_panel: "hero_left_panel",
  comparison: "comparison_dark",
};

/** What takes a repeated variant's place, the best first. */
const EDITORIAL_SWAP_PREFERENCES: Partial<Record<EditorialVariant, EditorialVariant[]>> = {
  hero_full_bleed: ["hero_left_panel", "stat_overlay", "editorial_split"],
  editorial_split: ["hero_left_panel", "comparison_dark", "centered_quote"],
  hero_left_panel: ["editorial_split", "comparison_dark", "hero_full_bleed"],
  stat_overlay: ["centered_quote", "hero_full_bleed", "gallery_3up"],
  tech_grid_2x2: ["tech_grid_1x4", "gallery_3up", "comparison_dark"],
  tech_grid_1x4: ["tech_grid_2x2", "timeline_horizontal", "gallery_3up"],
  centered_quote: ["stat_overlay", "editorial_split"],
  gallery_3up: ["tech_grid_2x2", "tech_grid_1x4", "hero_full_bleed"],
  timeline_horizontal: ["tech_grid_1x4", "comparison_dark", "tech_grid_2x2"],
  comparison_dark: ["editorial_split", "tech_grid_2x2", "hero_left_panel"],
};

/** A repeated variant keeps only its last slide, as long as unused variants last. */
function diversifyEditorialVariants(picks: EditorialVariant[]): EditorialVariant[] {
  const result = [...picks];
  for (const [index, variant] of picks.slice(0, -1).entries()) {
    const preferred = EDITORIAL_SWAP_PREFERENCES[variant];
    if (index === 0 || !preferred || timesPicked(variant, result) < 2) continue;
    result[index] =
      [...preferred, ...EDITORIAL_BODY_VARIANTS].find((other) => !result.includes(other)) ?? variant;
  }
  return result;
}

export const editorialLayouts: LayoutFamily<EditorialVariant> = {
  cover: "cover",
  closing: "closing",
  body: EDITORIAL_BODY_VARIANTS,
  aliases: EDITORIAL_VARIANT_ALIASES,
  candidates: (slide) => [
    isComparison(slide) && "comparison_dark",
    isComparison(slide) && "tech_grid_2x2",
    (slide.slide_type === "timeline" || slide.layout_hint.includes("timeline")) && "timeline_horizontal",
    slide.layout_hint.includes("gallery") && "gallery_3up",
    isChart(slide) && "stat_overlay",
    slide.slide_type === "section_intro" && "editorial_split",
    slide.slide_type === "section_intro" && "centered_quote",
    slide.layout_hint === "full-image" && "hero_full_bleed",
    slide.bullet_points.length >= 4 && "tech_grid_2x2",
    slide.bullet_points.length >= 4 && "tech_grid_1x4",
    hasFewPoints(slide) && "centered_quote",
    hasFewPoints(slide) && "stat_overlay",
    "hero_left_panel",
    "editorial_split",
  ],
  isAdmissible(variant, earlier, slideCount) {
    const most = variant === "hero_full_bleed" ? Math.min(2, Math.ceil(slideCount / 3)) : 2;
    return timesPicked(variant, earlier) < most && !earlier.slice(-3).includes(variant);
  },
  lastResort: "editorial_split",
  diversify: diversifyEditorialVariants,
  showsPicture: (variant) => !["timeline_horizontal", "comparison_dark"].includes(variant),
};
