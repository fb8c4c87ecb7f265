import { existsSync, readFileSync, rmSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { z } from "zod";
import { claimDataFolder, removeDataFolder } from "../../local-backend/dataFolder.ts";
import { startHost } from "../../local-backend/host.ts";
import { listen } from "../../local-backend/listen.ts";
import { developerSettings, projectRoot } from "../../local-backend/settings.ts";

const DATA_FOLDER = join(projectRoot, ".local/data");
const ADDRESS_FILE = join(projectRoot, ".local/backend.json");

/** Starts this checkout's own backend, and a server for the app that answers nothing yet. */
export async function startDevelopmentBackend() {
  await using running = new AsyncDisposableStack();
  const settings = developerSettings();
  const folder = claimDataFolder(DATA_FOLDER);
  running.defer(folder.release);

  const app = await listen(folder.lastPort("app"));
  folder.rememberPort("app", app.port);
  running.defer(app.close);

  // A name, not a number: WebAuthn does not work on an IP address.
  const appUrl = `http://localhost:${app.port}`;
  const { address, stop } = await startHost({ folder, appUrl, settings, throwaway: false });
  running.defer(stop);
  writeFileSync(ADDRESS_FILE, JSON.stringify(address, null, 2), { mode: 0o600 });

  const started = running.move();
  return { address, settings, appServer: app.server, [Symbol.asyncDispose]: () => started.disposeAsync() };
}

/** Where that backend answers when it runs. One that has never run is started once, to learn it. */
export async function developmentBackendAddress() {
  if (existsSync(ADDRESS_FILE)) {
    const schema = z.object({ url: z.string(), anonKey: z.string() });
    return schema.parse(JSON.parse(readFileSync(ADDRESS_FILE, "utf8")));
  }
  await using backend = await startDevelopmentBackend();
  return backend.address;
}

export async function removeDevelopmentBackend() {
  await removeDataFolder(DATA_FOLDER);
  rmSync(ADDRESS_FILE, { force: true });
}
