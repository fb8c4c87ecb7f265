import {
  type CreativeVariant,
  creativeLayouts,
} from "../../../../../supabase/functions/_shared/catalogues/deckLayouts/creative";
import type { Pipeline } from "../sheet";
import { imageCollage, statGiant, tripleColorBlock } from "./bodyLayouts";
import { closingGradient, coverDiagonal } from "./endLayouts";
import { CREATIVE_YELLOW } from "./parts";

/** A poster: tilted blocks and pictures, three loud colours and giant figures. */
export const creative: Pipeline<CreativeVariant> = {
  family: creativeLayouts,
  renderers: {
    cover_diagonal: coverDiagonal,
    closing_gradient: closingGradient,
    stat_giant: statGiant,
    triple_color_block: tripleColorBlock,
    image_collage_rotated: imageCollage,
  },
  places: {
    logo: [12.4, 0.3, 0.7, 0.3],
    wordmark: { box: [11.5, 0.3, 1.65, 0.32], spacing: 2, color: CREATIVE_YELLOW },
    footer: { box: [0.5, 7.15, 6, 0.3], align: "left", spacing: 3 },
  },
};
