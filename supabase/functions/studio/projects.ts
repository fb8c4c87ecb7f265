import { Refusal, refusalOf } from "../_shared/Refusal.ts";
import type { Context } from "../_shared/serverFunction.ts";

type Sql = Context["sql"];
type ProjectTable = "image_projects" | "ppt_projects" | "microfilm_projects";

/** Another user's project is refused like one that does not exist. */
export async function requireOwnProject(sql: Sql, table: ProjectTable, id: string, userId: string) {
  const owned = await sql`select from ${sql(table)} where id = ${id} and user_id = ${userId}`;
  if (owned.count === 0) throw new Refusal("NOT_FOUND", "No such project.");
}

/** What a row says of the failure that ended its work. The client finds the words by this code. */
export function failureCodeOf(error: unknown): string {
  const refusal = refusalOf(error);
  if (!refusal) console.error("[studio] a project failed:", error);
  return refusal?.code ?? "INTERNAL_ERROR";
}

export async function failProject(sql: Sql, table: ProjectTable, id: string, error: unknown) {
  await sql`update ${sql(table)} set status = 'failed', error_message = ${failureCodeOf(error)} where id = ${id}`;
}
