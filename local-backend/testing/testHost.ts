import { join } from "node:path";
import { listen } from "../listen.ts";
import { defaultSettings } from "../settings.ts";
import { startKillableHost } from "./killableHost.ts";

/**
 * Starts a seeded backend with a database of its own and, if asked, the production build beside it.
 * Its address goes into the environment, where `backend.ts` finds it in this process and in the workers.
 */
export async function startTestHost({ withApp }: { withApp: boolean }) {
  await using running = new AsyncDisposableStack();
  const app = await listen();
  running.defer(app.close);

  // In a process of its own: the runner's is busy compiling tests, which would stall every request.
  const host = running.use(await startKillableHost(`http://localhost:${app.port}`));
  if (withApp) {
    const { serveBuild } = await import("../webApp.ts");
    await serveBuild(app.server, host.address(), defaultSettings(), join(host.dir, "dist"));
  }

  process.env.ZUMI_TEST_BACKEND = JSON.stringify({ ...host.address(), jwtSecret: host.jwtSecret });
  const started = running.move();
  return () => started.disposeAsync();
}
