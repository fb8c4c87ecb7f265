/*
 * Runs a table of requests through the router, each naming the vendor, fallback, clip length and
 * warning that should come back. A row states just what it changes.
 */
import { expect, test } from "vitest";
import { routeVideoVendor, type VideoRouteRequest } from "./routeVideoVendor";

type Case = [
  Partial<VideoRouteRequest>,
  primary: string,
  fallback: string | null,
  seconds: number,
  warning: string | null,
];

test.each<Case>([
  [{ language: "zh" }, "hailuo", "kling-standard", 6, null],
  [{ aspect_ratio: "16:9", duration: 10 }, "veo3", "luma", 8, "veo3 单段最大 8 秒，已裁剪到 8 秒。"],
  [{ quality_priority: "speed" }, "luma", "kling-standard", 5, null],
  [{ aspect_ratio: "16:9", has_start_image: true, duration: 0 }, "kling-pro", "luma", 5, null],
  [{ aspect_ratio: "4:3" }, "luma", null, 5, null],
  [
    { aspect_ratio: "21:9" },
    "kling-standard",
    null,
    5,
    "当前没有视频供应商原生支持 21:9 比例，已回退到 kling-standard。",
  ],
  [
    { language: "zh", duration: 15 },
    "hailuo",
    "kling-standard",
    6,
    expect.stringContaining("单段最大 10 秒。本期已裁剪到 6 秒"),
  ],
])("%j goes to %s", (request, primary, fallback, effective_duration, user_warning) => {
  // The row is spread last, so its own duration replaces the 5. A duration of 0 reaches the router
  // as 0 and still has to give 5 seconds.
  expect(routeVideoVendor({ duration: 5, ...request })).toMatchObject({
    primary,
    fallback,
    effective_duration,
    user_warning,
  });
});
