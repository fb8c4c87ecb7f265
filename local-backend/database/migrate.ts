import { createHash } from "node:crypto";
import { globSync, readFileSync } from "node:fs";
import { join } from "node:path";
import type { Sql } from "postgres";
import { StartError } from "../StartError.ts";
import { projectRoot } from "../settings.ts";

/** What a hosted project already has, then the app's migrations. */
function scriptsInOrder() {
  const find = (pattern: string) =>
    globSync(pattern, { cwd: projectRoot })
      .map((file) => file.replaceAll("\\", "/"))
      .sort();
  const files = new Set([
    "local-backend/database/schema.sql",
    ...find("local-backend/*/schema.sql"),
    ...find("supabase/migrations/*.sql"),
  ]);
  return [...files].map((name) => {
    const text = readFileSync(join(projectRoot, name), "utf8");
    return { name, text, digest: createHash("sha256").update(text).digest("hex") };
  });
}

/** Applies each script that has not run yet, in a transaction of its own. The connection is the superuser's. */
export async function migrate(sql: Sql) {
  await sql`
    create schema if not exists host;
    create table if not exists host.migrations (name text primary key, digest text not null)`.simple();
  const applied = await sql<{ name: string; digest: string }[]>`select name, digest from host.migrations`;
  const scripts = scriptsInOrder();

  const edited = applied.find((row) => scripts.find(({ name }) => name === row.name)?.digest !== row.digest);
  if (edited) {
    throw new StartError(
      `${edited.name} was changed or removed after it was applied.\n` +
        `Run "npm run db:reset" to rebuild the local database; that deletes its data.`,
    );
  }

  for (const { name, text, digest } of scripts) {
    if (applied.some((row) => row.name === name)) continue;
    try {
      await sql.begin(async (tx) => {
        if (name.startsWith("supabase/")) await tx`set local session authorization postgres`;
        await tx.unsafe(text).simple();
        await tx`reset session authorization`;
        await tx`insert into host.migrations values (${name}, ${digest})`;
      });
    } catch (error) {
      throw new StartError(`${name}${lineOf(error, text)}: ${error}`, { cause: error });
    }
  }
}

function lineOf(error: unknown, text: string) {
  const position = error instanceof Error && "position" in error ? Number(error.position) : 0;
  return position ? `:${text.slice(0, position).split("\n").length}` : "";
}
