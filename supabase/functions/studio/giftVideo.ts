import { z } from "zod";
import { DEFAULT_VENDOR } from "../_shared/catalogues/videoVendors.ts";
import { delay } from "../_shared/delay.ts";
import { storePublicFile } from "../_shared/files/publicFiles.ts";
import type { VideoGenerationPort } from "../_shared/ports/videoGeneration.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, userFunction } from "../_shared/serverFunction.ts";
import { expressRequest } from "./expressRequest.ts";
import { giftVideoBrief, giftVideoMood } from "./giftVideoBrief.ts";
import { fitClip } from "./video/fitClip.ts";

type Job = { id: string; request_payload: unknown };

const POLL_MS = 2000;
/** Well before "fail-abandoned-tasks" takes the job for dead. */
const PATIENCE_MS = 6 * 60_000;

async function generate(
  service: VideoGenerationPort,
  prompt: string,
  isWanted: () => Promise<boolean>,
): Promise<Blob> {
  const id = await service.start(fitClip(DEFAULT_VENDOR, { prompt, ratio: "9:16", seconds: 5 }));
  for (const deadline = Date.now() + PATIENCE_MS; Date.now() < deadline && (await isWanted()); ) {
    // The clip is paid for, so one poll that fails does not end it.
    const work = await service.poll(id).catch(() => null);
    if (work?.status === "succeeded") return work.video;
    if (work?.status === "failed") throw new Refusal("GENERATION_FAILED");
    await delay(POLL_MS);
  }
  await service.cancel(id);
  throw new Error("The video took too long, or its user has stopped My AI.");
}

/** The card does without a poster where none can be taken. */
async function posterOf(port: Context["port"], video: Blob) {
  try {
    return await port("media").poster({ video });
  } catch (error) {
    console.warn("[kling-generate] taking the poster failed:", error);
    return null;
  }
}

/** Gives the fields of the success card. The files are copied, because a service's own addresses expire. */
async function makeVideo({ admin, port, sql }: Context, job: Job) {
  const keep = (file: Blob, extension: string) =>
    storePublicFile(admin, "gift-videos", `${job.id}.${extension}`, file);

  const request = expressRequest.parse(job.request_payload);
  const isRunning = async () =>
    (await sql`select from async_tasks where id = ${job.id} and status = 'running'`).count > 0;
  const video = await generate(port("videoGeneration"), giftVideoBrief(request), isRunning);
  const thumbnail = await posterOf(port, video);
  return {
    video_url: await keep(video, "mp4"),
    thumbnail_url: thumbnail ? await keep(thumbnail, "jpg") : null,
    q1_answer: request.answers.q1,
    draft_data: { creative_brief: giftVideoMood(request.intent) },
  };
}

async function run(context: Context, job: Job) {
  const { sql } = context;
  const result = await makeVideo(context, job).catch((error) =>
    console.error("[kling-generate] making the video failed:", error),
  );
  await sql`select private.end_async_task(${job.id}, ${result ? sql.json(result) : null})`;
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
      returning id, request_payload`;
    if (!job) throw new Refusal("NOT_FOUND", "No such job is waiting.");
    context.afterReply(run(context, job));
    return { ok: true };
  },
});
