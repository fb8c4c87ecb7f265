import { z } from "zod";
import { userFunction } from "../../_shared/serverFunction.ts";
import { failProject, requireOwnProject } from "../projects.ts";
import { cancelShots, FILM_STEPS, type Film, isOutOfBudget } from "./filmSteps.ts";

/** Takes the owner's film one step further. The outcome, a failure too, is read from its rows. */
export const microfilmOrchestrator = userFunction({
  name: "microfilm-orchestrator",
  input: z.object({ project_id: z.uuid(), action: z.literal("advance") }),
  rateLimit: { calls: 120, seconds: 60 },
  async handle({ input: { project_id }, user, ...context }) {
    const { sql } = context;
    await requireOwnProject(sql, "microfilm_projects", project_id, user.id);

    // One step at a time. That of a runner which has died is taken again.
    const [film] = await sql<Film[]>`
      update microfilm_projects set step_started_at = now(), error_message = null
      where id = ${project_id} and status not in ('done', 'failed')
        and (step_started_at is null or step_started_at < now() - interval '7 minutes')
      returning *`;
    if (!film) return { ok: true };

    try {
      // Refuses when clips cannot be joined here, so that none is paid for in vain.
      context.port("media");
      await FILM_STEPS[film.status](context, film);
    } catch (error) {
      if (isOutOfBudget(error)) {
        // The film has clips that are paid for, so it says why it waits and takes this step again.
        await sql`update microfilm_projects set error_message = 'BUDGET_EXHAUSTED' where id = ${film.id}`;
      } else {
        await failProject(sql, "microfilm_projects", film.id, error);
        context.afterReply(cancelShots(context, film));
      }
    } finally {
      await sql`update microfilm_projects set step_started_at = null where id = ${film.id}`;
    }
    return { ok: true };
  },
});
