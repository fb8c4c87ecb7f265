import { delay } from "../delay.ts";
import type { ImagePort, ImageRequest } from "../ports/image.ts";
import { Refusal } from "../Refusal.ts";
import type { Settings } from "../settings.ts";
import { isOverContent, replicatePredictions } from "./replicatePredictions.ts";
import { vendorFailure, vendorFetch } from "./vendorFetch.ts";

const POLL_MS = 1000;
const MOST_POLLS = 100;

const AVATAR_RATIOS: Partial<Record<ImageRequest["shape"], string>> = {
  square: "1:1",
  portrait: "2:3",
  tall: "9:16",
};

export function replicateImageAdapters({ REPLICATE_API_TOKEN }: Settings) {
  if (!REPLICATE_API_TOKEN) return null;
  const predictions = replicatePredictions(REPLICATE_API_TOKEN);

  const image: ImagePort = {
    async draw({ prompt, shape, reference }) {
      let prediction = await predictions.start(`black-forest-labs/flux-1.1-pro${reference ? "-ultra" : ""}`, {
        prompt,
        aspect_ratio: AVATAR_RATIOS[shape] ?? shape,
        output_format: "png",
        ...(reference && { image_prompt: reference.url, image_prompt_strength: reference.strength }),
      });
      for (let polls = 0; ["starting", "processing"].includes(prediction.status); polls++) {
        await delay(POLL_MS);
        // The picture is paid for, so a poll that fails changes nothing.
        const ask = polls < MOST_POLLS ? predictions.get : predictions.cancel;
        prediction = await ask(prediction.id).catch(() => prediction);
        if (polls >= MOST_POLLS) break;
      }
      if (prediction.status !== "succeeded" || !prediction.output) {
        const failure = vendorFailure("picture", prediction.status, prediction.error);
        throw isOverContent(prediction.error) ? new Refusal("content_refused") : failure;
      }
      return new Uint8Array(await (await vendorFetch("picture", prediction.output, {})).arrayBuffer());
    },
  };
  return { image };
}
