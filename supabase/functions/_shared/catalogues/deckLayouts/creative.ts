import {
  diversifyUpTo,
  hasFewPoints,
  isChart,
  isComparison,
  type LayoutFamily,
  notAmongLastTwo,
} from "./family.ts";

export type CreativeVariant =
  "cover_diagonal" | "closing_gradient" | "stat_giant" | "triple_color_block" | "image_collage_rotated";

const CREATIVE_BODY_VARIANTS: CreativeVariant[] = [
  "stat_giant",
  "triple_color_block",
  "image_collage_rotated",
];

const CREATIVE_VARIANT_ALIASES: Record<string, CreativeVariant> = {
  hero_full_bleed: "image_collage_rotated",
  split_image_text: "image_collage_rotated",
  editorial_split: "image_collage_rotated",
  stat_overlay: "stat_giant",
  centered_quote: "stat_giant",
  tech_grid_2x2: "triple_color_block",
  tech_grid_1x4: "triple_color_block",
};

export const creativeLayouts: LayoutFamily<CreativeVariant> = {
  cover: "cover_diagonal",
  closing: "closing_gradient",
  body: CREATIVE_BODY_VARIANTS,
  aliases: CREATIVE_VARIANT_ALIASES,
  candidates: (slide) => [
    isChart(slide) && "stat_giant",
    isComparison(slide) && "triple_color_block",
    (slide.slide_type === "section_intro" || /^full-image$|hero/.test(slide.layout_hint)) &&
      "image_collage_rotated",
    slide.bullet_points.length >= 3 && "triple_color_block",
    hasFewPoints(slide) && "stat_giant",
    "image_collage_rotated",
  ],
  isAdmissible: notAmongLastTwo,
  lastResort: "image_collage_rotated",
  diversify: (picks) => diversifyUpTo(3, CREATIVE_BODY_VARIANTS, picks),
  showsPicture: (variant) => !["triple_color_block", "closing_gradient"].includes(variant),
};
