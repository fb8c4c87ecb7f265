import { createStatelessClient } from "../supabase/functions/_shared/clients.ts";
import { seeds } from "../supabase/seed/seeds.ts";
import type { HostContext } from "./context.ts";

/** Runs each feature's development seed once per data folder, and again if it was interrupted. */
export async function runSeeds({ sql, url, serviceKey, settings, ports }: HostContext) {
  const done = await sql<{ name: string }[]>`select name from host.seeds`;
  const admin = createStatelessClient(url, serviceKey);
  for (const [name, seed] of Object.entries(seeds)) {
    if (done.some((row) => row.name === name)) continue;
    await sql.begin(async (tx) => {
      await seed({ sql: tx, admin, settings, ports });
      await tx`insert into host.seeds values (${name})`;
    });
  }
}
