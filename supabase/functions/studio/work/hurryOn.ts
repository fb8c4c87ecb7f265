import { z } from "zod";
import { Refusal } from "../../_shared/Refusal.ts";
import { type Context, userFunction } from "../../_shared/serverFunction.ts";
import type { ProjectTable } from "../projects.ts";
import { carryOn } from "./carryOn.ts";

// What the open screens call every few seconds, so that the work need not wait for the next run of its job.

const RATE_LIMIT = { calls: 120, seconds: 60 };

/** The outcome, a failure too, is read from the rows. */
async function hurryOn(context: Context, taskId: string) {
  const work = carryOn(context, taskId);
  // The caller may close their browser.
  context.afterReply(work);
  await work;
  return { ok: true };
}

/** Another user's project is refused like one that does not exist. */
const orchestrator = <Name extends string, Action extends string>(
  name: Name,
  table: ProjectTable,
  action: Action,
) =>
  userFunction({
    name,
    input: z.object({ project_id: z.uuid(), action: z.literal(action) }),
    rateLimit: RATE_LIMIT,
    async handle({ input, user, ...context }) {
      const { sql } = context;
      const [project] = await sql<{ task_id: string }[]>`
        select task_id from ${sql(table)} where id = ${input.project_id} and user_id = ${user.id}`;
      if (!project) throw new Refusal("NOT_FOUND", "No such project.");
      return hurryOn(context, project.task_id);
    },
  });

export const imageOrchestrator = orchestrator("image-orchestrator", "image_projects", "advance");
export const deckOrchestrator = orchestrator("ppt-orchestrator", "ppt_projects", "start");
export const microfilmOrchestrator = orchestrator("microfilm-orchestrator", "microfilm_projects", "advance");

/** A video has no project: its task says all. For a task of any kind that its owner has left, this stops the work. */
export const videoTaskAdvance = userFunction({
  name: "video-task-advance",
  input: z.object({ task_id: z.uuid() }),
  rateLimit: RATE_LIMIT,
  async handle({ input: { task_id }, user, ...context }) {
    const { count } =
      await context.sql`select from chat_tasks where id = ${task_id} and user_id = ${user.id}`;
    if (count === 0) throw new Refusal("NOT_FOUND", "No such task.");
    return hurryOn(context, task_id);
  },
});
