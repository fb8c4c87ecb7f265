/*
 * Ranks the vendors of IMAGE_VENDORS for a request and names the best, the runner-up and the
 * reasons. Unfit ones are dropped before scoring, by stub, image input and aspect ratio, so a high
 * score cannot make up for a missing ability.
 */
import { IMAGE_VENDORS, type ImageVendor } from "./imageVendors";

const IMAGE_ROUTER_WEIGHTS = {
  language: 1.6,
  prompt_following: 1.2,
  quality: 0.6,
  speed: 0.5,
  cost_penalty: 0.4,
  region_match: 0.6,
};

/**
 * Replaces only the weights it names. With "speed", flux-schnell gets 2.4 × 0.9 = 2.16 for its 3
 * seconds instead of 0.45, while language and prompt following count as before.
 */
const PRIORITIES = {
  balanced: {},
  quality: { quality: 1.2, speed: 0.1, cost_penalty: 0.1 },
  speed: { quality: 0.05, speed: 2.4 },
};

export interface RoutingRequest {
  aspect_ratio?: string;
  language?: string;
  quality_priority?: keyof typeof PRIORITIES;
  region?: string;
  has_reference_image?: boolean;
  include_stubs?: boolean;
}

/**
 * Higher is better. For "zh" and otherwise default values, dall-e-3 gets 1.472 + 1.056 + 1.8 + 0.3
 * - 0.016 = 4.612 and flux-1-1-pro about 4.351.
 */
function scoreImageVendor(
  entry: ImageVendor,
  { language = "en", quality_priority = "balanced", region }: RoutingRequest,
) {
  const weights = { ...IMAGE_ROUTER_WEIGHTS, ...PRIORITIES[quality_priority] };
  return (
    weights.language * (entry.language_strength[language] ?? 0.6) +
    weights.prompt_following * entry.prompt_following +
    weights.quality * entry.quality_tier +
    weights.speed * Math.max(0, 1 - entry.speed_seconds / 30) +
    (region === entry.region_affinity ? weights.region_match : 0) -
    weights.cost_penalty * entry.cost_per_image_usd
  );
}

/** The vendor that would suit a request best. It is advice for the log: the backend picks its own model. */
export function routeImageVendor(request: RoutingRequest) {
  const {
    aspect_ratio = "1:1",
    language = "en",
    quality_priority = "balanced",
    has_reference_image,
  } = request;
  const [best, second] = Object.entries(IMAGE_VENDORS)
    .filter(
      ([, entry]) =>
        (!entry.stub || request.include_stubs) && (!has_reference_image || entry.supports_image_input),
    )
    .filter(([, entry]) => entry.aspect_ratios.includes(aspect_ratio))
    .toSorted(([, a], [, b]) => scoreImageVendor(b, request) - scoreImageVendor(a, request));

  // The filters left nothing, as with 2:1. The default is then given although it does not list the
  // ratio either.
  if (!best) {
    const primary = has_reference_image ? "flux-1-1-pro-ultra" : "flux-schnell";
    const rationale = `No vendor supports ${aspect_ratio}${has_reference_image ? " w/ image input" : ""}; default ${primary}.`;
    return { primary, primary_spec: IMAGE_VENDORS[primary], fallback: null, rationale };
  }
  const [primary, spec] = best;
  const reasons = `lang_${language}=${spec.language_strength[language]}, pf=${spec.prompt_following}, ${spec.speed_seconds}s, qp=${quality_priority}`;
  const rationale = `Picked ${primary} (${reasons}${has_reference_image ? ", img2img" : ""})`;
  // The fallback is null when just one vendor passed the filters.
  return { primary, primary_spec: spec, fallback: second?.[0] ?? null, rationale };
}
