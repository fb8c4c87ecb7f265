/**
 * Holds the table of image vendors from which routeImageVendor chooses, with the figures that it
 * scores. Each entry is built by vendor() from a short tuple, and optional traits such as stub or
 * image input are merged in last. The keys of the table are the names that the router gives back.
 */
const COMMON_RATIOS = ["1:1", "16:9", "9:16", "4:3", "3:4"];
const ALL_RATIOS = [...COMMON_RATIOS, "21:9", "9:21"];

export interface ImageVendor {
  model: string;
  provider: "replicate" | "openai" | "google" | "tencent";
  /**
   * Matched as exact strings: a vendor without "4:3" in its list is dropped for that ratio,
   * however well it scores.
   */
  aspect_ratios: string[];
  /**
   * Keyed by language code. The router counts 0.6 for a language that is not listed.
   */
  language_strength: Partial<Record<string, number>>;
  quality_tier: number;
  cost_per_image_usd: number;
  prompt_following: number;
  /**
   * Fewer is better; from 30 seconds on, the router gives no points for speed.
   */
  speed_seconds: number;
  required_secrets: string[];
  region_affinity: "global" | "cn";
  /**
   * The router passes over such a vendor unless the request sets include_stubs.
   */
  stub?: boolean;
  supports_image_input?: boolean;
  supports_mask?: boolean;
  image_input_strength_range?: [number, number];
}

const SECRETS = {
  replicate: "REPLICATE_API_TOKEN",
  openai: "OPENAI_API_KEY",
  google: "GOOGLE_API_KEY",
  tencent: "TENCENT_HUNYUAN_KEY",
};

/**
 * The order is what vendor() destructures by. All seven are plain numbers, so the compiler would
 * not notice two that were swapped.
 */
type Figures = [
  zh: number,
  en: number,
  ja: number,
  tier: number,
  usd: number,
  following: number,
  seconds: number,
];

/**
 * The fields in more are spread last and so override the derived ones. The secret follows from the
 * provider, and so does the region: "cn" for tencent, "global" for the rest.
 */
function vendor(
  provider: ImageVendor["provider"],
  model: string,
  aspect_ratios: string[],
  figures: Figures,
  more?: Partial<ImageVendor>,
): ImageVendor {
  const [zh, en, ja, quality_tier, cost_per_image_usd, prompt_following, speed_seconds] = figures;
  return {
    model,
    provider,
    aspect_ratios,
    language_strength: { zh, en, ja },
    quality_tier,
    cost_per_image_usd,
    prompt_following,
    speed_seconds,
    required_secrets: [SECRETS[provider]],
    region_affinity: provider === "tencent" ? "cn" : "global",
    ...more,
  };
}

const stub = { stub: true };
/**
 * Setting these together keeps an entry that takes an image from lacking its strength range.
 */
const takesImage = (supports_mask: boolean, min: number, max: number): Partial<ImageVendor> => ({
  supports_image_input: true,
  supports_mask,
  image_input_strength_range: [min, max],
});

/** The order decides between equal scores. */
// biome-ignore format: one vendor to a line
export const IMAGE_VENDORS = {
  "flux-1-1-pro": vendor("replicate", "black-forest-labs/flux-1.1-pro", ALL_RATIOS, [0.7, 0.95, 0.7, 3, 0.04, 0.9, 8]),
  "flux-1-1-pro-ultra": vendor("replicate", "black-forest-labs/flux-1.1-pro-ultra", ALL_RATIOS, [0.72, 0.95, 0.7, 3, 0.06, 0.92, 12], takesImage(false, 0.2, 0.95)),
  "flux-schnell": vendor("replicate", "black-forest-labs/flux-schnell", COMMON_RATIOS, [0.6, 0.88, 0.6, 2, 0.003, 0.8, 3]),
  "dall-e-3": vendor("openai", "dall-e-3", ["1:1", "16:9", "9:16"], [0.92, 0.9, 0.85, 3, 0.04, 0.88, 12]),
  "dall-e-2-edit": vendor("openai", "dall-e-2", ["1:1"], [0.78, 0.85, 0.7, 2, 0.02, 0.72, 10], takesImage(true, 0.3, 0.9)),
  "sd3-img2img": vendor("replicate", "stability-ai/stable-diffusion-3", COMMON_RATIOS, [0.6, 0.88, 0.6, 2, 0.035, 0.8, 8], { ...stub, ...takesImage(false, 0.2, 0.9) }),
  sdxl: vendor("replicate", "stability-ai/sdxl", COMMON_RATIOS, [0.55, 0.82, 0.55, 2, 0.005, 0.72, 6], stub),
  "imagen-3": vendor("google", "google/imagen-3", COMMON_RATIOS, [0.85, 0.92, 0.85, 3, 0.04, 0.88, 10], stub),
  "tencent-hunyuan-image": vendor("tencent", "hunyuan-image", COMMON_RATIOS, [0.95, 0.7, 0.55, 2, 0.01, 0.82, 8], stub),
  "tencent-hunyuan-image-edit": vendor("tencent", "hunyuan-image-edit", COMMON_RATIOS, [0.95, 0.7, 0.55, 2, 0.012, 0.82, 9], { ...stub, ...takesImage(true, 0.2, 0.9) }),
};
