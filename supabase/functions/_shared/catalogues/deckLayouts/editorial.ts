/*
 * Describes the family with the most variants to the planner in `family.ts`. It is stricter about
 * repeats than a look at the last two slides, and brings its own `diversify`, which swaps repeats
 * for related layouts first.
 */
import { type LayoutFamily, timesPicked } from "./family.ts";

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
  | "comparison_dark"
  | "bar_chart";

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
  "bar_chart",
];

/**
 * Each body variant also answers to its own name, so an outline may give either that or a short
 * form.
 */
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
  editorial_split: ["hero_left_panel"],
  hero_left_panel: ["editorial_split"],
  tech_grid_2x2: ["tech_grid_1x4", "gallery_3up"],
  tech_grid_1x4: ["tech_grid_2x2", "gallery_3up"],
  gallery_3up: ["tech_grid_2x2", "tech_grid_1x4"],
};

/**
 * A body variant without an entry in `room`, such as `stat_overlay`, goes only to slides of its
 * kind, even when an alias asks for it.
 */
export const editorialLayouts: LayoutFamily<EditorialVariant> = {
  cover: "cover",
  closing: "closing",
  body: EDITORIAL_BODY_VARIANTS,
  kinds: {
    comparison: "comparison_dark",
    timeline: "timeline_horizontal",
    data_chart: "bar_chart",
    figures: "stat_overlay",
    steps: "tech_grid_1x4",
    quotation: "centered_quote",
  },
  room: {
    hero_full_bleed: { points: [0, 0] },
    editorial_split: { points: [0, 6], letters: 350 },
    hero_left_panel: { points: [0, 6], letters: 350 },
    tech_grid_2x2: { points: [2, 6] },
    tech_grid_1x4: { points: [2, 4] },
    gallery_3up: { points: [2, 3], letters: 250 },
  },
  aliases: EDITORIAL_VARIANT_ALIASES,
  // `hero_full_bleed` is proposed for every slide, but its room of zero points leaves it to slides
  // without any.
  candidates: (slide) => [
    slide.layout_hint.includes("gallery") && "gallery_3up",
    "hero_full_bleed",
    slide.slide_type === "section_intro" && "editorial_split",
    slide.bullet_points.length >= 4 && "tech_grid_2x2",
    slide.bullet_points.length >= 4 && "tech_grid_1x4",
    "hero_left_panel",
    "editorial_split",
  ],
  // At most twice in a deck, and not within three slides. If no suitable variant passes, the
  // planner falls back on one that breaks this.
  isAdmissible: (variant, earlier) =>
    timesPicked(variant, earlier) < 2 && !earlier.slice(-3).includes(variant),
  lastResort: "editorial_split",
  /** A repeated variant keeps only its last slide, as long as unused variants last. */
  diversify(picks, suits) {
    const result = [...picks];
    for (const [index, variant] of picks.slice(0, -1).entries()) {
      // Counts in `result`, not in `picks`, so the last of a repeated variant finds itself alone
      // and stays. The cover is left as it is.
      if (index === 0 || timesPicked(variant, result) < 2) continue;
      const others = [...(EDITORIAL_SWAP_PREFERENCES[variant] ?? []), ...EDITORIAL_BODY_VARIANTS];
      // With `editorial_split`, `hero_left_panel`, `editorial_split` in the body, the first finds
      // its preferred swap taken and, with three points, becomes `tech_grid_2x2`. If nothing
      // unused suits, the repeat remains.
      result[index] = others.find((other) => !result.includes(other) && suits(other, index)) ?? variant;
    }
    return result;
  },
  picturedVariants: [
    "cover",
    "closing",
    "hero_full_bleed",
    "editorial_split",
    "stat_overlay",
    "tech_grid_2x2",
    "tech_grid_1x4",
    "centered_quote",
    "hero_left_panel",
    "gallery_3up",
  ],
};
