/*
 * Describes another family of slide layouts to the planner in `family.ts`, with its own variants,
 * limits and order of preference.
 */
import { diversifyUpTo, type LayoutFamily, notAmongLastTwo } from "./family.ts";

export type CreativeVariant =
  | "cover_diagonal"
  | "closing_gradient"
  | "stat_giant"
  | "triple_color_block"
  | "image_collage_rotated"
  | "timeline"
  | "comparison"
  | "bar_chart"
  | "quotation";

const CREATIVE_BODY_VARIANTS: CreativeVariant[] = [
  "stat_giant",
  "triple_color_block",
  "image_collage_rotated",
  "timeline",
  "comparison",
  "bar_chart",
  "quotation",
];

const CREATIVE_VARIANT_ALIASES: Record<string, CreativeVariant> = {
  hero_full_bleed: "image_collage_rotated",
  split_image_text: "image_collage_rotated",
  editorial_split: "image_collage_rotated",
  stat_overlay: "stat_giant",
  tech_grid_2x2: "triple_color_block",
  tech_grid_1x4: "triple_color_block",
};

/**
 * `figures` and `steps` share one variant, and a slide of a kind suits no other, so two of them in
 * a row look alike.
 */
export const creativeLayouts: LayoutFamily<CreativeVariant> = {
  cover: "cover_diagonal",
  closing: "closing_gradient",
  body: CREATIVE_BODY_VARIANTS,
  kinds: {
    comparison: "comparison",
    timeline: "timeline",
    data_chart: "bar_chart",
    figures: "triple_color_block",
    steps: "triple_color_block",
    quotation: "quotation",
  },
  room: {
    stat_giant: { points: [0, 6], letters: 450 },
    triple_color_block: { points: [2, 6] },
    image_collage_rotated: { points: [0, 6], letters: 450 },
  },
  aliases: CREATIVE_VARIANT_ALIASES,
  // Three plain slides of one short point each are picked as `stat_giant`,
  // `image_collage_rotated`, `stat_giant`: the second may not repeat the first, and the third,
  // with both barred, takes the one unlike its neighbour.
  candidates: (slide) => [
    (slide.layout_hint === "gallery" || slide.slide_type === "section_intro") && "image_collage_rotated",
    slide.bullet_points.length >= 3 && "triple_color_block",
    "stat_giant",
  ],
  isAdmissible: notAmongLastTwo,
  lastResort: "image_collage_rotated",
  // Once the body shows three different variants, further repeats stay.
  diversify: (picks, suits) => diversifyUpTo(3, CREATIVE_BODY_VARIANTS, picks, suits),
  picturedVariants: ["cover_diagonal", "stat_giant", "image_collage_rotated"],
};
