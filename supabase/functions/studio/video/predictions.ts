import { clipReady } from "../../_shared/catalogues/clipReady.ts";
import { isPlayable } from "../../_shared/files/vendorFiles.ts";
import type { ClipRequest } from "../../_shared/ports/videoGeneration.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { failureCodeOf } from "../projects.ts";
import { discardGenerated, storeGenerated } from "./generatedVideos.ts";

export type Studio = Pick<Context, "sql" | "admin" | "port">;

/** A row of `private.video_predictions`. */
export type Prediction = {
  id: string;
  service_id: string | null;
  clip: ClipRequest;
  ordered_again: boolean;
  status: "processing" | "succeeded" | "failed" | "canceled";
  video_url: string | null;
  failure_code: string | null;
  created_at: Date;
};

/** After this, a start whose runner has died will never get the service's id. */
const LONGEST_START_MS = 5 * 60_000;
/** The app announces a minute or two. */
const PATIENCE_MS = 15 * 60_000;
/** After this, a clip that could not be collected is gone. */
const LONGEST_WORK_MS = 2 * 3600_000;

/** Whether whoever waits for the clip has waited long enough. */
export const takesTooLong = ({ created_at }: Prediction) => Date.now() - created_at.getTime() > PATIENCE_MS;

export async function findPrediction({ sql }: Studio, userId: string, by: { id: string } | { key: string }) {
  const [prediction] = await sql<Prediction[]>`
    select * from private.video_predictions
    where user_id = ${userId} and ${"id" in by ? sql`id = ${by.id}` : sql`start_key = ${by.key}`}`;
  return prediction;
}

async function read({ sql }: Studio, id: string) {
  const [prediction] = await sql<[Prediction]>`select * from private.video_predictions where id = ${id}`;
  return prediction;
}

/** A prediction ends once. Gives it as it then stands, whoever ended it. */
async function end(studio: Studio, id: string, ending: Partial<Pick<Prediction, "status" | "failure_code">>) {
  const { sql } = studio;
  await sql`update private.video_predictions set ${sql(ending)} where id = ${id} and status = 'processing'`;
  return read(studio, id);
}

/** The same for a clip that has arrived. The chat that asked for it hears of it once. */
async function succeed(studio: Studio, id: string, video_url: string) {
  const line = clipReady(video_url);
  await studio.sql`
    with ended as (
      update private.video_predictions set status = 'succeeded', video_url = ${video_url}
      where id = ${id} and status = 'processing' returning user_id, chat_id
    )
    insert into chat_messages (conversation_id, sender_id, content_type, content)
    select chat_id, ended.user_id, 'system', case language when 'zh' then ${line.zh} else ${line.en} end
    from ended left join user_profiles as profile on profile.user_id = ended.user_id
    where chat_id is not null`;
  return read(studio, id);
}

async function order(studio: Studio, id: string, clip: ClipRequest) {
  const service = studio.port("videoGeneration");
  const serviceId = await service.start(clip).catch(async (error) => {
    await end(studio, id, { status: "failed", failure_code: failureCodeOf(error) });
    throw error;
  });
  const [{ status }] = await studio.sql<[Prediction]>`
    update private.video_predictions set service_id = ${serviceId} where id = ${id} returning status`;
  if (status === "canceled") await service.cancel(serviceId);
}

/** Starts the clip and gives its id; undefined when the key has a prediction already. */
export async function startPrediction(
  studio: Studio,
  userId: string,
  key: string,
  clip: ClipRequest,
  chatId: string | null = null,
) {
  const { sql } = studio;
  // Refuses where there is no service, before anything is noted.
  studio.port("videoGeneration");
  const [claimed] = await sql<{ id: string }[]>`
    insert into private.video_predictions (user_id, start_key, clip, chat_id)
    values (${userId}, ${key}, ${sql.json(clip)}, ${chatId})
    on conflict do nothing returning id`;
  if (!claimed) return;
  await order(studio, claimed.id, clip);
  return claimed.id;
}

/** A clip that cannot be played is ordered once more, by one of those who find it so. */
async function replaceSpoilt(studio: Studio, { id, service_id, clip, ordered_again }: Prediction) {
  if (ordered_again) return end(studio, id, { status: "failed", failure_code: "unreadable_result" });
  const { count } = await studio.sql`
    update private.video_predictions set service_id = null, ordered_again = true, created_at = now()
    where id = ${id} and service_id = ${service_id} and status = 'processing'`;
  if (count > 0) await order(studio, id, clip);
  return read(studio, id);
}

/** Asks the service after a prediction, and copies a finished clip into our storage. */
export async function pollPrediction(studio: Studio, prediction: Prediction): Promise<Prediction> {
  const { id, service_id, status, created_at } = prediction;
  if (status !== "processing") return prediction;
  const fail = (failure_code = "GENERATION_FAILED") => end(studio, id, { status: "failed", failure_code });
  if (Date.now() - created_at.getTime() > (service_id ? LONGEST_WORK_MS : LONGEST_START_MS)) return fail();
  if (!service_id) return prediction;

  await studio.sql`update private.video_predictions set polled_at = now() where id = ${id}`;
  const work = await studio.port("videoGeneration").poll(service_id);
  if (work.status === "processing") return prediction;
  if (work.status === "failed") return fail(work.reason);

  if (!(await isPlayable(studio, "video", work.video, prediction.clip.seconds)))
    return replaceSpoilt(studio, prediction);
  const video_url = await storeGenerated(studio, work.video, "mp4");
  const ended = await succeed(studio, id, video_url);
  // Another poll or a cancellation came first.
  if (ended.video_url !== video_url) await discardGenerated(studio, video_url);
  return ended;
}

/** The same for whoever asks again later. The clip is paid for, so a poll that fails changes nothing. */
export const followPrediction = (studio: Studio, prediction: Prediction) =>
  pollPrediction(studio, prediction).catch((error) => {
    console.warn("[studio/video] a poll failed:", error);
    return prediction;
  });

export async function cancelPrediction(studio: Studio, { id, status }: Prediction) {
  if (status !== "processing") return;
  const { service_id } = await end(studio, id, { status: "canceled" });
  if (service_id) await studio.port("videoGeneration").cancel(service_id);
}

/** Leaves the key free for another clip, and cancels the one that was being made for it. */
export async function dropPrediction(studio: Studio, userId: string, key: string) {
  const [dropped] = await studio.sql<Prediction[]>`
    update private.video_predictions set start_key = null
    where user_id = ${userId} and start_key = ${key} returning *`;
  if (dropped) await cancelPrediction(studio, dropped);
}
