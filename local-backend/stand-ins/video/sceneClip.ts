import { renderAsync } from "@resvg/resvg-js";
import type { ClipRatio, MediaPort } from "../../../supabase/functions/_shared/ports/media.ts";
import { sceneFor } from "../image/scenes.ts";

/** A drift over a drawn landscape, which follows from the seed. */
export async function sceneClip(media: MediaPort, seed: string, ratio: ClipRatio, seconds: number) {
  const scene = sceneFor(seed, ratio === "3:4" ? "9:16" : ratio);
  const png = (await renderAsync(scene, { font: { loadSystemFonts: false } })).asPng();
  return media.makeClip({ ratio, seconds, picture: new Blob([new Uint8Array(png)]) });
}
