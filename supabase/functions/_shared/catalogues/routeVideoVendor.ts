// The client reads it too, to promise what will be made.
import { DEFAULT_VENDOR, effectiveVendorDuration, VIDEO_VENDORS, type VideoVendor } from "./videoVendors.ts";

export interface VideoRouteRequest {
  duration: number;
  aspect_ratio?: string;
  language?: string;
  has_start_image?: boolean;
  quality_priority?: string;
}

export interface VideoRoute {
  primary: string;
  primary_spec: VideoVendor;
  fallback: string | null;
  effective_duration: number;
  rationale: string;
}

const UNLISTED_LANGUAGE_STRENGTH = 0.6;
const START_IMAGE_BONUS = 0.4;

function weightsOf(priority: string | undefined) {
  if (priority === "quality") return { tier: 0.7, cost: 0.1 };
  return priority === "speed" ? { tier: 0.1, cost: 1 } : { tier: 0.4, cost: 0.4 };
}

const strengthOf = (vendor: VideoVendor, { language }: VideoRouteRequest) =>
  vendor.language_strength[language || "en"] ?? UNLISTED_LANGUAGE_STRENGTH;

export function scoreVideoVendor(vendor: VideoVendor, request: VideoRouteRequest): number {
  const weights = weightsOf(request.quality_priority);
  return (
    vendor.prompt_following * 1.2 +
    vendor.quality_tier * weights.tier +
    strengthOf(vendor, request) * 1.5 +
    (request.has_start_image && vendor.requires_image ? START_IMAGE_BONUS : 0) -
    vendor.cost_per_second_usd * weights.cost
  );
}

/** Chooses who makes a clip, and how long it will be. */
export function routeVideoVendor(request: VideoRouteRequest): VideoRoute {
  const ratio = request.aspect_ratio || "9:16";
  const candidates = Object.values<VideoVendor>(VIDEO_VENDORS)
    .filter((vendor) => vendor.aspect_ratios.some((supported) => supported === ratio))
    .filter((vendor) => (request.has_start_image ? vendor.supports_image_to_video : !vendor.requires_image))
    .toSorted((one, other) => scoreVideoVendor(other, request) - scoreVideoVendor(one, request));
  const [primary, fallback] = candidates;

  if (!primary) {
    const { id } = DEFAULT_VENDOR;
    return {
      primary: id,
      primary_spec: DEFAULT_VENDOR,
      fallback: null,
      effective_duration: effectiveVendorDuration(DEFAULT_VENDOR, request.duration),
      rationale: `No vendor supports aspect ${ratio}; fallback ${id}.`,
    };
  }

  const requested = Math.max(1, Math.round(request.duration));
  const effective = effectiveVendorDuration(primary, requested);
  const score = scoreVideoVendor(primary, request).toFixed(2);
  const strength = `lang_${request.language || "en"}=${strengthOf(primary, request)}`;
  return {
    primary: primary.id,
    primary_spec: primary,
    fallback: fallback?.id ?? null,
    effective_duration: effective,
    rationale: [
      `Picked ${primary.id} (score=${score}, prompt_following=${primary.prompt_following}, ${strength}).`,
      fallback ? `Fallback: ${fallback.id}.` : "No fallback.",
      `Requested ${requested}s → effective ${effective}s.`,
    ].join(" "),
  };
}

/** Who makes a clip in the end, and how long it will be. Its user has chosen the frame, but not the vendor. */
export function planClip(request: VideoRouteRequest): { vendor: VideoVendor; seconds: number } {
  const { primary_spec, effective_duration } = routeVideoVendor(request);
  const { fixed_ratio } = primary_spec;
  if (!fixed_ratio || request.has_start_image || request.aspect_ratio === fixed_ratio)
    return { vendor: primary_spec, seconds: effective_duration };
  return { vendor: DEFAULT_VENDOR, seconds: effectiveVendorDuration(DEFAULT_VENDOR, request.duration) };
}
