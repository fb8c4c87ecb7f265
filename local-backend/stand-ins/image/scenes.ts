import { createHash } from "node:crypto";
import type { ImageRatio } from "../../../supabase/functions/_shared/ports/image.ts";

const SIZES: Record<ImageRatio, [number, number]> = {
  "1:1": [720, 720],
  "16:9": [960, 540],
  "9:16": [540, 960],
  "4:3": [840, 630],
};

/** A landscape whose light, sun and ridges follow from the prompt, as an SVG. */
export function sceneFor(prompt: string, ratio: ImageRatio): string {
  const [width, height] = SIZES[ratio];
  const bytes = createHash("sha512").update(prompt).digest();
  const chance = (index: number) => (bytes[index] ?? 0) / 255;
  const hue = Math.round(360 * chance(0));

  const ridges = [0, 1, 2, 3].map((ridge) => {
    const y = (step: number) => height * (0.5 + 0.11 * ridge + 0.16 * chance(4 + 8 * ridge + step));
    const curves = [1, 2, 3, 4].map(
      (step) => `S${((step - 0.5) * width) / 4} ${y(step)} ${(step * width) / 4} ${y(step)}`,
    );
    return `<path d="M0 ${y(0)}${curves.join("")}V${height}H0z" fill="hsl(${hue}, 45%, ${42 - 9 * ridge}%)"/>`;
  });
  const sun = `cx="${width * (0.2 + 0.6 * chance(1))}" cy="${height * (0.22 + 0.2 * chance(2))}"`;
  const radius = Math.min(width, height) * (0.08 + 0.05 * chance(3));
  return `
    <svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">
      <linearGradient id="sky" x2="0" y2="1">
        <stop stop-color="hsl(${hue}, 60%, 32%)"/><stop offset=".7" stop-color="hsl(${(hue + 70) % 360}, 85%, 72%)"/>
      </linearGradient>
      <rect width="${width}" height="${height}" fill="url(#sky)"/>
      <circle ${sun} r="${radius * 1.7}" fill="#fff" fill-opacity=".14"/>
      <circle ${sun} r="${radius}" fill="#fff7df"/>
      ${ridges.join("")}
    </svg>`;
}
