import type { ClipRequest, VideoGenerationPort } from "../ports/videoGeneration.ts";
import type { Settings } from "../settings.ts";
import { isOverContent, replicatePredictions } from "./replicatePredictions.ts";
import { vendorFetch } from "./vendorFetch.ts";

/** Each model has its own names for what it takes. */
function inputOf({ model, prompt, ratio, seconds, startImage }: ClipRequest) {
  const framed = { prompt, aspect_ratio: ratio, duration: seconds };
  if (model.startsWith("minimax/")) return { prompt, first_frame_image: startImage };
  if (model.startsWith("luma/")) return { prompt, aspect_ratio: ratio, start_image_url: startImage };
  return model.startsWith("kwaivgi/") ? { ...framed, start_image: startImage } : framed;
}

export function replicateVideoAdapters({ REPLICATE_API_TOKEN }: Settings) {
  if (!REPLICATE_API_TOKEN) return null;
  const predictions = replicatePredictions(REPLICATE_API_TOKEN);

  const videoGeneration: VideoGenerationPort = {
    start: async (request) => (await predictions.start(request.model, inputOf(request))).id,
    async poll(id) {
      const { status, output, error } = await predictions.get(id);
      if (status === "starting" || status === "processing") return { status: "processing" };
      if (status !== "succeeded" || !output) {
        console.warn("[video] a prediction gave no clip:", status, error);
        return { status: "failed", reason: isOverContent(error) ? "content_refused" : undefined };
      }
      const file = await (await vendorFetch("video", output, {})).arrayBuffer();
      return { status, video: new Blob([file], { type: "video/mp4" }) };
    },
    async cancel(id) {
      await predictions.cancel(id);
    },
  };
  return { videoGeneration };
}
