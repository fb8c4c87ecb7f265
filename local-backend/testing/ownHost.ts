import type { Settings } from "../../supabase/functions/_shared/settings.ts";
import { connect } from "../database/openDatabase.ts";
import { startHost } from "../host.ts";
import { defaultSettings } from "../settings.ts";
import { throwawayFolder } from "./throwawayFolder.ts";

/** A backend for one test file, which may then look at or lock the whole database undisturbed. */
export async function startOwnHost(ownSettings: Settings = {}, { seeded = true } = {}) {
  await using running = new AsyncDisposableStack();
  const folder = running.use(await throwawayFolder());
  const settings = { ...defaultSettings(), ...ownSettings };
  const { address, stop } = await startHost({
    folder,
    appUrl: "http://localhost",
    settings,
    throwaway: true,
    seeded,
  });
  running.defer(stop);
  const sql = connect(address.databaseUrl, 1);
  running.defer(() => sql.end());

  const started = running.move();
  return { ...address, settings, sql, stop: () => started.disposeAsync() };
}
