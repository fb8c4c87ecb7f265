import type { Sql } from "postgres";
import { readCatalogue } from "./catalogue.ts";

/** Keeps the catalogue, and reads it again on `NOTIFY pgrst, 'reload schema'`. */
export async function watchCatalogue(sql: Sql) {
  let latest = Promise.resolve({ catalogue: await readCatalogue(sql), version: 0 });

  // Reloads run in turn and requests wait for them, so an older reading never replaces a newer one.
  function reload() {
    latest = latest.then(async (known) => {
      try {
        return { catalogue: await readCatalogue(sql), version: known.version + 1 };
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
