import { renderAsync } from "@resvg/resvg-js";
import type { Sql } from "postgres";
import type { ImagePort, ImageShape } from "../../../supabase/functions/_shared/ports/image.ts";
import { Refusal } from "../../../supabase/functions/_shared/Refusal.ts";
import { record } from "../records.ts";
import { characterFor } from "./characters.ts";
import { sceneFor } from "./scenes.ts";

/** Each shape is a window on the one standing figure, which fills 400 by 800. */
const WINDOWS: Record<ImageShape, { viewBox: string; width: number; height: number }> = {
  square: { viewBox: "65 60 270 270", width: 320, height: 320 },
  portrait: { viewBox: "50 45 300 450", width: 300, height: 450 },
  tall: { viewBox: "0 0 400 800", width: 240, height: 480 },
};

const isAvatarView = (shape: string): shape is ImageShape => shape in WINDOWS;

function figureFor(prompt: string, shape: ImageShape) {
  const { viewBox, width, height } = WINDOWS[shape];
  const { backdrop, figure } = characterFor(prompt);
  return `
    <svg xmlns="http://www.w3.org/2000/svg" viewBox="${viewBox}" width="${width}" height="${height}"
         stroke-linecap="round" stroke-linejoin="round">
      <linearGradient id="backdrop" x2="0" y2="1">
        <stop stop-color="${backdrop[0]}"/><stop offset="1" stop-color="${backdrop[1]}"/>
      </linearGradient>
      <rect width="400" height="800" fill="url(#backdrop)"/>
      <circle cx="200" cy="195" r="122" fill="#fff" fill-opacity=".28"/>
      <ellipse cx="200" cy="752" rx="115" ry="15" fill-opacity=".12"/>
      ${figure}
    </svg>`;
}

/**
 * Draws a flat figure for an avatar, and a landscape for anything else. A prompt that holds "[fail]" fails, and one with
 * "[busy]" the first time.
 */
export function imageStandIn(sql: Sql): ImagePort {
  return {
    isStandIn: true,
    async draw(request) {
      await record(sql, "image", request);
      const { prompt, shape } = request;
      const asked = sql`select from stand_ins.records where port = 'image' and request ->> 'prompt' = ${prompt}`;
      if (prompt.includes("[fail]") || (prompt.includes("[busy]") && (await asked).count < 2))
        throw new Refusal("UPSTREAM_ERROR", "The picture stand-in was asked to fail.");
      const svg = isAvatarView(shape) ? figureFor(prompt, shape) : sceneFor(prompt, shape);
      return (await renderAsync(svg, { font: { loadSystemFonts: false } })).asPng();
    },
  };
}
