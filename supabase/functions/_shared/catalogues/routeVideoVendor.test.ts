import { expect, test } from "vitest";
import { planClip, routeVideoVendor, type VideoRouteRequest } from "./routeVideoVendor.ts";

type Case = [Partial<VideoRouteRequest>, primary: string, fallback: string | null, seconds: number];

test.each<Case>([
  [{ language: "zh" }, "hailuo", "kling-standard", 6],
  [{ aspect_ratio: "16:9", duration: 10 }, "veo3", "luma", 8],
  [{ quality_priority: "speed" }, "luma", "kling-standard", 5],
  [{ aspect_ratio: "16:9", has_start_image: true, duration: 0 }, "kling-pro", "luma", 5],
  [{ aspect_ratio: "4:3" }, "luma", null, 5],
  [{ aspect_ratio: "21:9" }, "kling-standard", null, 5],
  [{ language: "zh", duration: 15 }, "hailuo", "kling-standard", 6],
])("%j goes to %s", (request, primary, fallback, effective_duration) => {
  expect(routeVideoVendor({ duration: 5, ...request })).toMatchObject({
    primary,
    fallback,
    effective_duration,
  });
});

test.each([
  ["9:16", "kling-standard", 10],
  ["16:9", "hailuo", 6],
])("a Chinese clip of 10 s in %s is made by %s, which keeps to that frame", (aspect_ratio, id, seconds) => {
  const plan = planClip({ language: "zh", duration: 10, aspect_ratio });
  expect(plan).toMatchObject({ vendor: { id }, seconds });
});
