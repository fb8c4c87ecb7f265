import {
  diversifyUpTo,
  hasFewPoints,
  isChart,
  isComparison,
  notAmongLastTwo,
  type Pipeline,
} from "../variants";
import { imageCollage, statGiant, tripleColorBlock } from "./bodyLayouts";
import { closingGradient, coverDiagonal } from "./endLayouts";
import { CREATIVE_YELLOW } from "./parts";

const CREATIVE_RENDERERS = {
  cover_diagonal: coverDiagonal,
  closing_gradient: closingGradient,
  stat_giant: statGiant,
  triple_color_block: tripleColorBlock,
  image_collage_rotated: imageCollage,
};

type Variant = keyof typeof CREATIVE_RENDERERS;

const CREATIVE_BODY_VARIANTS: Variant[] = ["stat_giant", "triple_color_block", "image_collage_rotated"];

const CREATIVE_VARIANT_ALIASES: Record<string, Variant> = {
  hero_full_bleed: "image_collage_rotated",
  split_image_text: "image_collage_rotated",
  editorial_split: "image_collage_rotated",
  stat_overlay: "stat_giant",
  centered_quote: "stat_giant",
  tech_grid_2x2: "triple_color_block",
  tech_grid_1x4: "triple_color_block",
};

/** A poster: tilted blocks and pictures, three loud colours and giant figures. */
export const creative: Pipeline<Variant> = {
  choosing: {
    cover: "cover_diagonal",
    closing: "closing_gradient",
    body: CREATIVE_BODY_VARIANTS,
    aliases: CREATIVE_VARIANT_ALIASES,
    candidates: (spec) => [
      isChart(spec) && "stat_giant",
      isComparison(spec) && "triple_color_block",
      (spec.slide_type === "section_intro" || /^full-image$|hero/.test(spec.layout_hint)) &&
        "image_collage_rotated",
      spec.bullet_points.length >= 3 && "triple_color_block",
      hasFewPoints(spec) && "stat_giant",
      "image_collage_rotated",
    ],
    isAdmissible: notAmongLastTwo,
    lastResort: "image_collage_rotated",
  },
  diversify: (picks) => diversifyUpTo(3, CREATIVE_BODY_VARIANTS, picks),
  renderers: CREATIVE_RENDERERS,
  places: {
    logo: [12.4, 0.3, 0.7, 0.3],
    wordmark: { box: [11.5, 0.3, 1.65, 0.32], spacing: 2, color: CREATIVE_YELLOW },
    footer: { box: [0.5, 7.15, 6, 0.3], align: "left", spacing: 3 },
  },
};
