import { z } from "zod";
import type { ImagePort } from "../ports/image.ts";
import type { Settings } from "../settings.ts";
import { vendorFetch } from "./vendorFetch.ts";

const SIZES = { square: "1024x1024", portrait: "1024x1536", tall: "1024x1536" };

const generation = z.object({ data: z.tuple([z.object({ b64_json: z.string() })]) });

/** Pictures through any endpoint that speaks OpenAI's image format and answers in Base64. */
export function openAiImageAdapters({ IMAGE_BASE_URL, IMAGE_API_KEY, IMAGE_MODEL }: Settings) {
  if (!IMAGE_BASE_URL || !IMAGE_MODEL) return null;

  const image: ImagePort = {
    async draw({ prompt, shape }) {
      const response = await vendorFetch("image", `${IMAGE_BASE_URL.replace(/\/$/, "")}/images/generations`, {
        method: "POST",
        headers: {
          "content-type": "application/json",
          ...(IMAGE_API_KEY && { authorization: `Bearer ${IMAGE_API_KEY}` }),
        },
        body: JSON.stringify({ model: IMAGE_MODEL, prompt, size: SIZES[shape], n: 1 }),
      });
      const [{ b64_json }] = generation.parse(await response.json()).data;
      return Uint8Array.from(atob(b64_json), (byte) => byte.charCodeAt(0));
    },
  };
  return { image };
}
