import type { Sql } from "postgres";
import { readCatalogue } from "./catalogue.ts";

/** The function that a project's settings have the service call before each request. */
async function readGuard(sql: Sql): Promise<string | null> {
  const [setting] = await sql<{ guard: string }[]>`
    select split_part(setting, '=', 2) as guard
    from pg_db_role_setting, unnest(setconfig) as setting
    where setrole = 'authenticator'::regrole and setting like 'pgrst.db_pre_request=%'`;
  return setting?.guard ?? null;
}

const read = async (sql: Sql) => ({ catalogue: await readCatalogue(sql), guard: await readGuard(sql) });

/** Keeps the catalogue and settings, and reads them again on `NOTIFY pgrst`. */
export async function watchCatalogue(sql: Sql) {
  let latest = Promise.resolve({ ...(await read(sql)), version: 0 });

  // Reloads run in turn and requests wait for them, so an older reading never replaces a newer one.
  function reload() {
    latest = latest.then(async (known) => {
      try {
        return { ...(await read(sql)), version: known.version + 1 };
      } catch (error) {
        console.error("The schema could not be read again:", error);
        return known;
      }
    });
  }

  // Also on every connect: a notice sent while nobody listened is lost.
  const listener = await sql.listen("pgrst", reload, reload);

  return {
    current: () => latest,
    async stop() {
      await listener.unlisten();
      await latest;
    },
  };
}
