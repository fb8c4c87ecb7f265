import { Refusal } from "../../_shared/Refusal.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { failProject, projectOf } from "../projects.ts";
import { endGeneration, postMade, videoMessage } from "../work/endGeneration.ts";
import { type StudioTask, type Work, wishOf } from "../work/studioTask.ts";
import { cancelShots, countShots, FILM_STEPS, type Film, obstacleIn } from "./filmSteps.ts";
import { texts } from "./texts.ts";

/** For so long a film waits for a service that is down. */
const LONGEST_OUTAGE_MS = 30 * 60_000;
/** Between two tries, since each may load every clip or cost money. */
const PAUSE_MS = 3 * 60_000;

const filmOf = (context: Context, task: StudioTask) =>
  projectOf<Film>(context.sql, "microfilm_projects", task);

/** The finished film stands in the chat under its project's id. */
const messageOf = (film: Film, task: StudioTask) =>
  videoMessage(film.story_data?.title ?? "", {
    id: film.id,
    media_url: film.final_video_url ?? "",
    metadata: {
      source: "microfilm_task",
      task_id: task.id,
      project_id: film.id,
      aspect_ratio: film.aspect_ratio,
    },
  });

async function step(context: Context, task: StudioTask): Promise<boolean> {
  const { sql } = context;
  const film = await filmOf(context, task);
  if (!film || film.status === "failed") throw new Refusal("abandoned");
  if (film.status === "done") {
    await endGeneration(context, task, {
      phase: "done",
      columns: { result_url: film.final_video_url },
      made: messageOf(film, task),
      tells: texts.ready(film.story_data?.title ?? "", await countShots(context, film)),
    });
    return false;
  }
  if (film.next_try_at && film.next_try_at.getTime() > Date.now()) return false;

  await sql`update microfilm_projects set error_message = null where id = ${film.id} and error_message is not null`;
  try {
    // Refuses when clips cannot be joined here, so that none is paid for in vain.
    context.port("media");
    const wish = wishOf(task.draft_data, film.input_text);
    const canGoOn = await FILM_STEPS[film.status](context, { ...film, wish });
    if (film.held_up_since)
      await sql`update microfilm_projects set held_up_since = null, next_try_at = null where id = ${film.id}`;
    return canGoOn;
  } catch (error) {
    // Once every clip is there, only what joins and stores them can fail.
    const obstacle = obstacleIn(error) ?? (film.status === "assembling" ? "UPSTREAM_ERROR" : null);
    if (!obstacle) throw error;
    const isDown = obstacle === "UPSTREAM_ERROR";
    const since = isDown ? (film.held_up_since ?? new Date()) : null;
    // A film that is only planned has nothing to lose.
    if (isDown && film.status === "planning") throw error;
    if (since && Date.now() - since.getTime() > LONGEST_OUTAGE_MS) throw error;
    // The film has clips that are paid for, so it says why it waits and takes this step again.
    await sql`
      update microfilm_projects
      set error_message = ${obstacle}, held_up_since = ${since},
        next_try_at = ${isDown ? new Date(Date.now() + PAUSE_MS) : null}
      where id = ${film.id}`;
    return false;
  }
}

export const filmWork: Work = {
  step,
  fail: failProject("microfilm_projects", texts.failed),
  async stop(context, task) {
    const film = await filmOf(context, task);
    if (film?.status === "done") await postMade(context, task, messageOf(film, task));
    else if (film) await cancelShots(context, film);
  },
};
