// The client's router reads this catalogue too, so it imports nothing that runs.
import type { ClipRatio } from "../ports/media.ts";

export interface VideoVendor {
  id: string;
  model: string;
  max_duration: number;
  /** Shortest first. */
  supported_durations: readonly [number, ...number[]];
  aspect_ratios: readonly [ClipRatio, ...ClipRatio[]];
  /** The frame of its clips where it cannot be told one: those that start from no picture. */
  fixed_ratio?: ClipRatio;
  supports_image_to_video: boolean;
  requires_image?: boolean;
  language_strength: Readonly<Partial<Record<string, number>>>;
  quality_tier: number;
  cost_per_second_usd: number;
  prompt_following: number;
}

/** Of two vendors that score the same, the earlier wins. */
export const VIDEO_VENDORS = {
  "kling-standard": {
    id: "kling-standard",
    model: "kwaivgi/kling-v1.6-standard",
    max_duration: 10,
    supported_durations: [5, 10],
    aspect_ratios: ["9:16", "16:9", "1:1"],
    supports_image_to_video: true,
    language_strength: { zh: 0.85, en: 0.8, ja: 0.6 },
    quality_tier: 2,
    cost_per_second_usd: 0.05,
    prompt_following: 0.78,
  },
  "kling-pro": {
    id: "kling-pro",
    model: "kwaivgi/kling-v1.6-pro",
    max_duration: 10,
    supported_durations: [5, 10],
    aspect_ratios: ["9:16", "16:9", "1:1"],
    supports_image_to_video: true,
    requires_image: true,
    language_strength: { zh: 0.9, en: 0.85, ja: 0.65 },
    quality_tier: 3,
    cost_per_second_usd: 0.16,
    prompt_following: 0.85,
  },
  veo3: {
    id: "veo3",
    model: "google/veo-3",
    max_duration: 8,
    supported_durations: [8],
    aspect_ratios: ["16:9"],
    supports_image_to_video: false,
    language_strength: { zh: 0.7, en: 0.95, ja: 0.7 },
    quality_tier: 3,
    cost_per_second_usd: 0.5,
    prompt_following: 0.92,
  },
  hailuo: {
    id: "hailuo",
    model: "minimax/video-01",
    max_duration: 6,
    supported_durations: [6],
    aspect_ratios: ["16:9", "9:16", "1:1"],
    fixed_ratio: "16:9",
    supports_image_to_video: true,
    language_strength: { zh: 0.95, en: 0.78, ja: 0.7 },
    quality_tier: 2,
    cost_per_second_usd: 0.07,
    prompt_following: 0.82,
  },
  luma: {
    id: "luma",
    model: "luma/ray",
    max_duration: 5,
    supported_durations: [5],
    aspect_ratios: ["16:9", "9:16", "1:1", "4:3", "3:4"],
    supports_image_to_video: true,
    language_strength: { zh: 0.7, en: 0.85, ja: 0.65 },
    quality_tier: 2,
    cost_per_second_usd: 0.1,
    prompt_following: 0.8,
  },
} satisfies Record<string, VideoVendor>;

export const DEFAULT_VENDOR: VideoVendor = VIDEO_VENDORS["kling-standard"];

/** The vendor's longest clip within the request, or else its shortest. */
export function effectiveVendorDuration({ supported_durations }: VideoVendor, requested: number): number {
  return supported_durations.findLast((seconds) => seconds <= requested) ?? supported_durations[0];
}

/** Whether an uploaded material is a picture, which a clip can start from. */
export const isImageMaterial = ({ type, url }: { type?: string; url: string }) =>
  type === "image" || /\.(jpe?g|png|webp|gif)$/i.test(url);
