import { refusalOf } from "../_shared/Refusal.ts";
import type { Context } from "../_shared/serverFunction.ts";
import type { Text } from "./inLanguageOf.ts";
import { endGeneration } from "./work/endGeneration.ts";
import type { StudioTask, Work } from "./work/studioTask.ts";

type Sql = Context["sql"];

/** The tables of projects, and where a task's draft names the one it is at. */
const NAMED_BY = {
  microfilm_projects: "microfilm_project_id",
  image_projects: "image_project_id",
  ppt_projects: "ppt_project_id",
};
export type ProjectTable = keyof typeof NAMED_BY;

/** The owner writes the draft, so only a project of this task counts. */
const isProjectOf = (sql: Sql, table: ProjectTable, { id, draft_data }: StudioTask) =>
  sql`task_id = ${id} and id::text = ${String(draft_data[NAMED_BY[table]])}`;

export async function projectOf<Row extends object>(sql: Sql, table: ProjectTable, task: StudioTask) {
  const [project] = await sql<Row[]>`select * from ${sql(table)} where ${isProjectOf(sql, table, task)}`;
  return project;
}

/** What a row says of the failure that ended its work. The client finds the words by this code. */
export function failureCodeOf(error: unknown): string {
  const refusal = refusalOf(error);
  if (!refusal) console.error("[studio] a project failed:", error);
  return refusal?.code ?? "INTERNAL_ERROR";
}

/** How the work on a project fails: the row keeps the reason, and the chat hears that nothing was made. */
export const failProject =
  (table: ProjectTable, tells: Text): Work["fail"] =>
  async (context, task, code) => {
    const { sql } = context;
    await sql`
      update ${sql(table)} set status = 'failed', error_message = ${code}
      where ${isProjectOf(sql, table, task)} and status <> 'done'`;
    await endGeneration(context, task, { phase: "failed", tells });
  };
