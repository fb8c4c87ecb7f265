import { BGM_BUCKET, BGM_CLASSIC_TRACKS, BGM_TRACKS } from "../../_shared/catalogues/musicTracks.ts";
import { DEFAULT_VENDOR } from "../../_shared/catalogues/videoVendors.ts";
import { fetchMedia } from "../../_shared/files/fetchMedia.ts";
import { VendorRefusal } from "../../_shared/ports/VendorRefusal.ts";
import { Refusal, refusalOf } from "../../_shared/Refusal.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { fitClip } from "../video/fitClip.ts";
import { storeGenerated } from "../video/generatedVideos.ts";
import { cancelPrediction, findPrediction, followPrediction, startPrediction } from "../video/predictions.ts";
import { NO_MUSIC, type Shot, type Story, type StoryBrief, writeShots, writeStory } from "./screenplay.ts";

const SHOTS_AT_ONCE = 4;
const MOST_CLIP_BYTES = 50 * 1024 * 1024;
/** One bad clip must not cost a film its other shots, which are paid for. */
const MOST_TRIES = 2;
const PERCENT = { planned: 5, shot: 90 };

/** A row of `microfilm_projects`. */
export type Film = StoryBrief & {
  id: string;
  user_id: string;
  status: "planning" | "generating" | "assembling" | "done" | "failed";
  aspect_ratio: string;
  story_data: Story | null;
  final_video_url: string | null;
  held_up_since: Date | null;
  next_try_at: Date | null;
};

type ShotRow = {
  id: string;
  shot_data: Shot;
  status: string;
  video_url: string | null;
  spoilt_clips: number;
};

const shotsOf = ({ sql }: Context, film: Film) =>
  sql<ShotRow[]>`select * from microfilm_shots where project_id = ${film.id} order by shot_index`;

export async function countShots(context: Context, film: Film) {
  const shots = await shotsOf(context, film);
  return { all: shots.length, lost: shots.filter(({ status }) => status === "failed").length };
}

const isObstacle = (code: string) => code === "BUDGET_EXHAUSTED" || code === "UPSTREAM_ERROR";

/** What is over some time, so that a film with clips that are paid for waits for it. */
export function obstacleIn(error: unknown) {
  const code = refusalOf(error)?.code;
  return code && isObstacle(code) ? code : undefined;
}

const keyOf = (shot: ShotRow) => `shot:${shot.id}:${shot.spoilt_clips}`;

async function writeScreenplay(context: Context, film: Film): Promise<boolean> {
  const { sql } = context;
  const model = context.port("languageModel");
  const { input_type, input_text, wish, target_duration } = film;
  if (!film.story_data) {
    const story = await writeStory(model, { input_type, input_text, wish, target_duration });
    await sql`update microfilm_projects set story_data = ${sql.json(story)} where id = ${film.id}`;
    return true;
  }
  const shots = await writeShots(model, film.story_data, film);
  await sql`
    with created as (
      insert into microfilm_shots (project_id, shot_index, shot_data)
      select ${film.id}, shot_index, shot_data
      from jsonb_array_elements(${sql.json(shots)}) with ordinality as shot (shot_data, shot_index)
    )
    update microfilm_projects set status = 'generating', progress_percent = ${PERCENT.planned} where id = ${film.id}`;
  return true;
}

async function startShot(context: Context, film: Film, shot: ShotRow) {
  const { prompt, duration } = shot.shot_data;
  const clip = fitClip(DEFAULT_VENDOR, { prompt, ratio: film.aspect_ratio, seconds: duration });
  try {
    await startPrediction(context, film.user_id, keyOf(shot), clip);
  } catch (error) {
    // Nothing was ordered, so the shot is started under the same key when that is over. A clip whose order got no
    // answer may be paid for: it counts as one that failed, of which there are few.
    if (error instanceof VendorRefusal || obstacleIn(error) === "BUDGET_EXHAUSTED")
      await context.sql`
        delete from private.video_predictions where user_id = ${film.user_id} and start_key = ${keyOf(shot)}`;
    throw error;
  }
  await context.sql`update microfilm_shots set status = 'generating' where id = ${shot.id}`;
}

const readClip = async (context: Context, url: string) =>
  (await fetchMedia(url, context, MOST_CLIP_BYTES)).blob();

async function collectShot(context: Context, film: Film, shot: ShotRow) {
  const { sql } = context;
  const note = (columns: Partial<ShotRow>) =>
    sql`update microfilm_shots set ${sql(columns)} where id = ${shot.id}`;

  const started = await findPrediction(context, film.user_id, { key: keyOf(shot) });
  const prediction = started && (await followPrediction(context, started));
  if (prediction?.status === "processing") return;
  if (prediction?.video_url) return note({ status: "succeeded", video_url: prediction.video_url });
  const spoilt_clips = shot.spoilt_clips + 1;
  // Then it was made twice already.
  const isUnreadable = prediction?.failure_code === "unreadable_result";
  const isLost = spoilt_clips >= MOST_TRIES || isUnreadable;
  await note({ status: isLost ? "failed" : "pending", spoilt_clips });
  if (!isLost) return;
  // The service refuses some scenes for good. The film goes on without them, unless little would be left of it.
  const { all, lost } = await countShots(context, film);
  const code = prediction?.failure_code;
  // For a shot that is lost no film waits.
  if (lost * 2 >= all) throw new Refusal(!code || isObstacle(code) ? "GENERATION_FAILED" : code);
}

async function shoot(context: Context, film: Film): Promise<boolean> {
  const { sql } = context;
  for (const shot of await shotsOf(context, film)) {
    if (shot.status === "generating") await collectShot(context, film, shot);
  }

  const shots = await shotsOf(context, film);
  const open = shots.filter(({ status }) => status !== "succeeded" && status !== "failed");
  const percent = PERCENT.shot - Math.round(((PERCENT.shot - PERCENT.planned) * open.length) / shots.length);
  await sql`
    update microfilm_projects set progress_percent = ${percent}, status = ${open.length ? "generating" : "assembling"}
    where id = ${film.id}`;
  for (const shot of open.slice(0, SHOTS_AT_ONCE)) {
    if (shot.status === "pending") await startShot(context, film, shot);
  }
  return open.length === 0;
}

/** The track that the story asks for. Null when it wants none or the library lacks it: the film is then silent. */
async function pickMusic({ admin }: Context, { story_data }: Film) {
  if (story_data?.music === NO_MUSIC) return null;
  const { key, label } = BGM_TRACKS.find((track) => track.key === story_data?.music) ?? BGM_CLASSIC_TRACKS[0];
  const { data: sound, error } = await admin.storage.from(BGM_BUCKET).download(`${key}.mp3`);
  if (error) console.warn("[studio/microfilm] the music was not read:", error);
  return sound && { sound, selection: { key, attribution: `♪ ${label.en} · Zumi` } };
}

async function assemble(context: Context, film: Film): Promise<boolean> {
  const { sql } = context;
  const addresses = (await shotsOf(context, film)).flatMap(({ video_url }) => video_url ?? []);
  const clips = await Promise.all(addresses.map((url) => readClip(context, url)));
  const music = await pickMusic(context, film);
  const joined = await context.port("media").join({ clips, music: music?.sound });
  await sql`
    update microfilm_projects
    set status = 'done', progress_percent = 100, final_video_url = ${await storeGenerated(context, joined, "mp4")},
      music_selection = ${music && sql.json(music.selection)}
    where id = ${film.id}`;
  return true;
}

/** The one bounded step that carries a film on from each status. True when the next can follow at once. */
export const FILM_STEPS = { planning: writeScreenplay, generating: shoot, assembling: assemble };

/** Stops the shots that a failed film has no more use for. */
export async function cancelShots(context: Context, film: Film) {
  for (const shot of await shotsOf(context, film)) {
    const prediction =
      shot.status === "generating" && (await findPrediction(context, film.user_id, { key: keyOf(shot) }));
    if (prediction) await cancelPrediction(context, prediction);
  }
}
