import { join } from "node:path";
import { startHost } from "../host.ts";
import { listen } from "../listen.ts";
import { defaultSettings } from "../settings.ts";
import { throwawayFolder } from "./throwawayFolder.ts";

/**
 * Starts a seeded backend with a database of its own and, if asked, the production build beside it.
 * Its address goes into the environment, where `backend.ts` finds it in this process and in the workers.
 */
export async function startTestHost({ withApp }: { withApp: boolean }) {
  await using running = new AsyncDisposableStack();
  const folder = running.use(await throwawayFolder());
  const app = await listen();
  running.defer(app.close);

  const settings = defaultSettings();
  const host = await startHost({ folder, appUrl: `http://localhost:${app.port}`, settings, throwaway: true });
  running.defer(host.stop);
  if (withApp) {
    const { serveBuild } = await import("../webApp.ts");
    await serveBuild(app.server, host.address, settings, join(folder.dir, "dist"));
  }

  process.env.ZUMI_TEST_BACKEND = JSON.stringify({ ...host.address, jwtSecret: folder.jwtSecret });
  const started = running.move();
  return () => started.disposeAsync();
}
