import { hasFewPoints, isChart, isComparison, type Pipeline, timesPicked } from "../variants";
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

const EDITORIAL_RENDERERS = {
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
};

type Variant = keyof typeof EDITORIAL_RENDERERS;

const EDITORIAL_BODY_VARIANTS: Variant[] = [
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

const EDITORIAL_VARIANT_ALIASES: Record<string, Variant> = {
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
const EDITORIAL_SWAP_PREFERENCES: Partial<Record<Variant, Variant[]>> = {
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
function diversifyEditorialVariants(picks: Variant[]): Variant[] {
  const result = [...picks];
  for (const [index, variant] of picks.slice(0, -1).entries()) {
    const preferred = EDITORIAL_SWAP_PREFERENCES[variant];
    if (index === 0 || !preferred || timesPicked(variant, result) < 2) continue;
    result[index] =
      [...preferred, ...EDITORIAL_BODY_VARIANTS].find((other) => !result.includes(other)) ?? variant;
  }
  return result;
}

/** A dark magazine: photographs under veils, titles in two colours and numbered cards. */
export const editorial: Pipeline<Variant> = {
  choosing: {
    cover: "cover",
    closing: "closing",
    body: EDITORIAL_BODY_VARIANTS,
    aliases: EDITORIAL_VARIANT_ALIASES,
    candidates: (spec) => [
      isComparison(spec) && "comparison_dark",
      isComparison(spec) && "tech_grid_2x2",
      (spec.slide_type === "timeline" || spec.layout_hint.includes("timeline")) && "timeline_horizontal",
      spec.layout_hint.includes("gallery") && "gallery_3up",
      isChart(spec) && "stat_overlay",
      spec.slide_type === "section_intro" && "editorial_split",
      spec.slide_type === "section_intro" && "centered_quote",
      spec.layout_hint === "full-image" && "hero_full_bleed",
      spec.bullet_points.length >= 4 && "tech_grid_2x2",
      spec.bullet_points.length >= 4 && "tech_grid_1x4",
      hasFewPoints(spec) && "centered_quote",
      hasFewPoints(spec) && "stat_overlay",
      "hero_left_panel",
      "editorial_split",
    ],
    isAdmissible(variant, earlier, slideCount) {
      const most = variant === "hero_full_bleed" ? Math.min(2, Math.ceil(slideCount / 3)) : 2;
      return timesPicked(variant, earlier) < most && !earlier.slice(-3).includes(variant);
    },
    lastResort: "editorial_split",
  },
  diversify: diversifyEditorialVariants,
  renderers: EDITORIAL_RENDERERS,
  places: {
    logo: [12.4, 0.2, 0.7, 0.3],
    wordmark: { box: [11.6, 0.2, 1.55, 0.32] },
    footer: { box: [10.5, 7.15, 2.6, 0.3], align: "right" },
  },
};
