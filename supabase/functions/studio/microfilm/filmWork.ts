import { Refusal } from "../../_shared/Refusal.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import { failProject, projectOf } from "../projects.ts";
import { endGeneration, postMade, videoMessage } from "../work/endGeneration.ts";
import { type StudioTask, type Work, wishOf } from "../work/studioTask.ts";
import { cancelShots, FILM_STEPS, type Film, isOutOfBudget } from "./filmSteps.ts";
import { texts } from "./texts.ts";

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
      tells: texts.ready(film.story_data?.title ?? ""),
    });
    return false;
  }

  await sql`update microfilm_projects set error_message = null where id = ${film.id} and error_message is not null`;
  try {
    // Refuses when clips cannot be joined here, so that none is paid for in vain.
    context.port("media");
    const wish = wishOf(task.draft_data, film.input_text);
    return await FILM_STEPS[film.status](context, { ...film, wish });
  } catch (error) {
    if (!isOutOfBudget(error)) throw error;
    // The film has clips that are paid for, so it says why it waits and takes this step again.
    await sql`update microfilm_projects set error_message = 'BUDGET_EXHAUSTED' where id = ${film.id}`;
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
