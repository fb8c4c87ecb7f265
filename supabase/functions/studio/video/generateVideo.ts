import { z } from "zod";
import { DEFAULT_VENDOR } from "../../_shared/catalogues/videoVendors.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { enforceCallerLimit } from "../../_shared/rateLimit.ts";
import { type Context, userFunction } from "../../_shared/serverFunction.ts";
import { fitClip } from "./fitClip.ts";
import { findPrediction, type Prediction, pollPrediction, startPrediction } from "./predictions.ts";

const NAME = "replicate-generate-video";
const START_LIMIT = { calls: 20, seconds: 3600 };

const key = z.string().min(1).max(100);

const startRequest = z.object({
  prompt: z.string().trim().min(1).max(10_000),
  aspect_ratio: z.string().max(16).default("9:16"),
  duration: z.number().default(5),
  model: z.literal("kling").default("kling"),
  /** A second start under the same key is given the first one's prediction. */
  key: key.default(() => crypto.randomUUID()),
  /** Lets the key have a new prediction, if its last has failed or takes too long. */
  again: z.boolean().default(false),
  /** The My AI chat, if the clip's card stands there. */
  chat_id: z.uuid().optional(),
});

type StartRequest = z.infer<typeof startRequest>;

const followUp = z.union([z.object({ predictionId: z.uuid() }), z.strictObject({ key })]);

/** A clip that was asked for elsewhere, such as on the desktop's home page, must not be lost with that page. */
async function keepCard({ sql }: Context, userId: string, chatId: string, request: StartRequest) {
  const { key, prompt, aspect_ratio, duration } = request;
  const params = { prompt, aspect_ratio, duration };
  const card = JSON.stringify({ dispatch_id: key, result_type: "media_action", result: { params } });
  await sql`
    insert into chat_messages (id, conversation_id, sender_id, content_type, content)
    values (md5(${userId + key})::uuid, ${chatId}, ${userId}, 'intent', ${card})
    on conflict (id) do nothing`;
}

async function start(context: Context, userId: string, request: StartRequest) {
  const { sql, address } = context;
  const { prompt, key } = request;
  const clip = fitClip(DEFAULT_VENDOR, { prompt, ratio: request.aspect_ratio, seconds: request.duration });

  if (request.again) {
    await sql`
      update private.video_predictions set start_key = null
      where user_id = ${userId} and start_key = ${key} and status <> 'succeeded'
        and (status <> 'processing' or created_at < now() - interval '5 minutes')`;
  }
  const known = () => findPrediction(context, userId, { key });
  if (!(await known())) {
    await enforceCallerLimit(sql, NAME, { userId, address }, START_LIMIT);
    const [chat] = await sql<[{ id: string }]>`
      select private.find_or_create_personal_chat(${userId}, 'my_ai') as id`;
    const predictionId = await startPrediction(context, userId, key, clip, chat.id);
    if (predictionId && request.chat_id !== chat.id) await keepCard(context, userId, chat.id, request);
    if (predictionId) return { predictionId, started: true };
  }
  return { predictionId: (await known())?.id, started: false };
}

function stateOf({ id, status, video_url, failure_code }: Prediction) {
  if (status === "failed") {
    throw new Refusal(failure_code === "INSUFFICIENT_CREDIT" ? failure_code : "GENERATION_FAILED");
  }
  return { predictionId: id, status, videoUrl: video_url };
}

/** Starts the caller's own predictions and tells how they stand. Only a start counts against the rate limit. */
export const generateVideo = userFunction({
  name: NAME,
  input: z.union([startRequest, followUp]),
  async handle({ input, user, ...context }) {
    if ("prompt" in input) return start(context, user.id, input);

    const by = "key" in input ? input : { id: input.predictionId };
    const prediction = await findPrediction(context, user.id, by);
    if (!prediction) throw new Refusal("NOT_FOUND", "No such video is being made.");
    return stateOf(await pollPrediction(context, prediction));
  },
});
