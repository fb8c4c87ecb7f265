/*
 * Shapes a wish into a request within the vendor's limits: a missing but required picture is
 * refused, while other mismatches are adapted.
 */
import { effectiveVendorDuration, type VideoVendor } from "../../_shared/catalogues/videoVendors.ts";
import type { ClipRequest } from "../../_shared/ports/videoGeneration.ts";
import { Refusal } from "../../_shared/Refusal.ts";

type Wish = { prompt: string; ratio: string; seconds: number; startImage?: string };

/** What the vendor can make of a wish. */
export function fitClip(vendor: VideoVendor, { prompt, ratio, seconds, startImage }: Wish): ClipRequest {
  if (vendor.requires_image && !startImage) throw new Refusal("start_image_required");
  // An unsupported ratio becomes the vendor's first one, and a picture the vendor cannot use is
  // dropped without an error.
  return {
    model: vendor.model,
    prompt,
    ratio: vendor.aspect_ratios.find((supported) => supported === ratio) ?? vendor.aspect_ratios[0],
    seconds: effectiveVendorDuration(vendor, seconds),
    startImage: vendor.supports_image_to_video ? startImage : undefined,
  };
}
