/*
 * Pins the router's first and second choice for typical requests. Asking for 4:3 in Chinese rules
 * out dall-e-3, so flux-1-1-pro moves up, and 2:1, which no vendor offers, gives the default with
 * no fallback.
 */
import { expect, test } from "vitest";
import { type RoutingRequest, routeImageVendor } from "./routeImageVendor";

test.each<[RoutingRequest, string, string | null]>([
  [{ language: "zh" }, "dall-e-3", "flux-1-1-pro"],
  [{ language: "zh", aspect_ratio: "4:3" }, "flux-1-1-pro", "flux-1-1-pro-ultra"],
  [{ quality_priority: "speed" }, "flux-schnell", "flux-1-1-pro"],
  [{ has_reference_image: true }, "flux-1-1-pro-ultra", "dall-e-2-edit"],
  [{ aspect_ratio: "2:1" }, "flux-schnell", null],
  [
    { language: "zh", aspect_ratio: "4:3", region: "cn", include_stubs: true },
    "tencent-hunyuan-image",
    "tencent-hunyuan-image-edit",
  ],
])("%j goes to %s, then %s", (request, primary, fallback) => {
  expect(routeImageVendor(request)).toMatchObject({ primary, fallback });
});
