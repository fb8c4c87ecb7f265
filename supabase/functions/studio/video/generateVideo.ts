import { z } from "zod";
import { DEFAULT_VENDOR, isImageMaterial, VIDEO_VENDORS } from "../../_shared/catalogues/videoVendors.ts";
import { isOwnPublicFile } from "../../_shared/files/publicFiles.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { enforceCallerLimit } from "../../_shared/rateLimit.ts";
import { type Context, userFunction } from "../../_shared/serverFunction.ts";
import { fitClip } from "./fitClip.ts";
import {
  cancelPrediction,
  findPrediction,
  type Prediction,
  pollPrediction,
  startPrediction,
} from "./predictions.ts";

const NAME = "replicate-generate-video";
const START_LIMIT = { calls: 20, seconds: 3600 };

const key = z.string().min(1).max(100);

const startRequest = z.object({
  prompt: z.string().trim().min(1).max(10_000),
  aspect_ratio: z.string().max(16).default("9:16"),
  duration: z.number().default(5),
  vendor: z.string().optional(),
  model: z.string().optional(),
  user_materials: z.array(z.object({ type: z.string().optional(), url: z.string() })).default([]),
  /** A second start under the same key is given the first one's prediction. */
  key: key.default(() => crypto.randomUUID()),
  /** Lets the key have a new prediction, if its last has failed or takes too long. */
  again: z.boolean().default(false),
});

const action = z.enum(["poll", "cancel", "report"]).default("poll");
const followUp = z.union([z.object({ action, predictionId: z.uuid() }), z.strictObject({ action, key })]);

function vendorNamed(name = "kling") {
  const vendor =
    name === "kling" ? DEFAULT_VENDOR : Object.values(VIDEO_VENDORS).find(({ id }) => id === name);
  if (!vendor) throw new Refusal("unknown_vendor");
  return vendor;
}

async function start(context: Context, userId: string, request: z.infer<typeof startRequest>) {
  const { sql, address } = context;
  const { prompt, key } = request;
  const startImage = request.user_materials
    .filter(isImageMaterial)
    .map(({ url }) => URL.parse(url))
    .find((file) => file && isOwnPublicFile(file, context))?.href;
  const wish = { prompt, ratio: request.aspect_ratio, seconds: request.duration, startImage };
  const clip = fitClip(vendorNamed(request.vendor ?? request.model), wish);

  if (request.again) {
    await sql`
      update private.video_predictions set start_key = null
      where user_id = ${userId} and start_key = ${key} and status <> 'succeeded'
        and (status <> 'processing' or created_at < now() - interval '5 minutes')`;
  }
  const known = () => findPrediction(context, userId, { key });
  if (!(await known())) {
    await enforceCallerLimit(sql, NAME, { userId, address }, START_LIMIT);
    const predictionId = await startPrediction(context, userId, key, clip);
    if (predictionId) return { predictionId, started: true };
  }
  return { predictionId: (await known())?.id, started: false };
}

function stateOf({ id, status, video_url, failure_code, reported }: Prediction) {
  if (status === "failed") {
    throw new Refusal(failure_code === "INSUFFICIENT_CREDIT" ? failure_code : "GENERATION_FAILED");
  }
  return { predictionId: id, status, videoUrl: video_url, reported };
}

/** Starts, polls and cancels the caller's own predictions. Only a start counts against the rate limit. */
export const generateVideo = userFunction({
  name: NAME,
  input: z.union([startRequest, followUp]),
  async handle({ input, user, ...context }) {
    if ("prompt" in input) return start(context, user.id, input);

    const prediction = await findPrediction(
      context,
      user.id,
      "key" in input ? input : { id: input.predictionId },
    );
    if (!prediction) throw new Refusal("NOT_FOUND", "No such video is being made.");
    switch (input.action) {
      case "poll":
        return stateOf(await pollPrediction(context, prediction));
      case "cancel":
        await cancelPrediction(context, prediction);
        return { ok: true };
      case "report": {
        // Of all the screens that see the clip arrive, one is told that it is the first.
        const { count } = await context.sql`
          update private.video_predictions set reported = true where id = ${prediction.id} and not reported`;
        return { first: count > 0 };
      }
    }
  },
});
