import { z } from "zod";
import { DEFAULT_VENDOR } from "../_shared/catalogues/videoVendors.ts";
import { delay } from "../_shared/delay.ts";
import { fetchMedia } from "../_shared/files/fetchMedia.ts";
import { storePublicFile } from "../_shared/files/publicFiles.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, jobFunction, userFunction } from "../_shared/serverFunction.ts";
import { type ExpressRequest, expressRequest } from "./expressRequest.ts";
import { GIFT_VIDEO_MOODS, giftVideoBrief } from "./giftVideoBrief.ts";
import { inLanguageOf } from "./inLanguageOf.ts";
import { fitClip } from "./video/fitClip.ts";
import {
  dropPrediction,
  findPrediction,
  followPrediction,
  startPrediction,
  takesTooLong,
} from "./video/predictions.ts";

type Job = { id: string; user_id: string; request_payload: unknown };

const POLL_MS = 2000;
const MOST_CLIP_BYTES = 50 * 1024 * 1024;

const keyOf = ({ id }: Job) => `gift:${id}`;

/** The card does without a poster where none can be taken. */
async function posterOf(context: Context, { id }: Job, clip: string) {
  try {
    const video = await (await fetchMedia(clip, context, MOST_CLIP_BYTES)).blob();
    const poster = await context.port("media").poster({ video });
    return await storePublicFile(context.admin, "gift-videos", `${id}.jpg`, poster);
  } catch (error) {
    console.warn("[kling-generate] taking the poster failed:", error);
    return null;
  }
}

/** The fields of the success card. */
async function cardOf(context: Context, job: Job, { intent, answers }: ExpressRequest, video_url: string) {
  return {
    video_url,
    thumbnail_url: await posterOf(context, job, video_url),
    q1_answer: answers.q1,
    draft_data: { creative_brief: await inLanguageOf(context, job.user_id, GIFT_VIDEO_MOODS[intent]) },
  };
}

/** Looks after the clip once, and tells whether it goes on. Safe to repeat, also beside another runner. */
async function goesOn(context: Context, job: Job): Promise<boolean> {
  const { sql } = context;
  const { count } = await sql`
    select from async_tasks where id = ${job.id} and status in ('pending', 'running')`;
  if (count > 0) {
    // Users write the request, and can have any clip made under the job's key.
    const { data: request } = expressRequest.safeParse(job.request_payload);
    const started = request && (await findPrediction(context, job.user_id, { key: keyOf(job) }));
    const clip = started && (await followPrediction(context, started));
    if (clip?.status === "processing" && !takesTooLong(clip)) return true;
    const card = request && clip?.video_url ? await cardOf(context, job, request, clip.video_url) : null;
    await sql`select private.end_async_task(${job.id}, ${card && sql.json(card)})`;
  }
  // It took too long, or its user has stopped My AI.
  await dropPrediction(context, job.user_id, keyOf(job));
  return false;
}

async function run(context: Context, job: Job) {
  try {
    const prompt = giftVideoBrief(expressRequest.parse(job.request_payload));
    const clip = fitClip(DEFAULT_VENDOR, { prompt, ratio: "9:16", seconds: 5 });
    await startPrediction(context, job.user_id, keyOf(job), clip);
  } catch (error) {
    console.error("[kling-generate] starting the video failed:", error);
  }
  while (await goesOn(context, job)) await delay(POLL_MS);
}

/** Starts a queued gift video and answers at once. The outcome arrives as a card in the job's chat. */
export const generateGiftVideo = userFunction({
  name: "kling-generate",
  input: z.object({ task_id: z.uuid() }),
  rateLimit: { calls: 30, seconds: 3600 },
  async handle({ input, user, ...context }) {
    const [job] = await context.sql<Job[]>`
      update async_tasks set status = 'running', started_at = now()
      where id = ${input.task_id} and user_id = ${user.id} and status = 'pending'
      returning id, user_id, request_payload`;
    if (!job) throw new Refusal("NOT_FOUND", "No such job is waiting.");
    context.afterReply(run(context, job));
    return { ok: true };
  },
});

/**
 * Ends the jobs that nobody looks after: the call that starts one can be lost, and a hosted function is stopped before
 * some clips are finished.
 */
export const endGiftVideos = jobFunction({
  name: "end-gift-videos",
  async run(context) {
    const left = await context.sql<Job[]>`
      select job.id, job.user_id, request_payload
      from async_tasks as job
        left join private.video_predictions as clip on clip.user_id = job.user_id and start_key = 'gift:' || job.id
      where job.status = 'pending' and job.created_at < now() - interval '2 minutes'
        or job.status = 'running' and coalesce(polled_at, started_at) < now() - interval '30 seconds'`;
    for (const job of left)
      await goesOn(context, job).catch((error) => console.error("[end-gift-videos] a job failed:", error));
  },
});
