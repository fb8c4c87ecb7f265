/*
 * Runs a backend in a forked child process, so that a test can end it abruptly and start another
 * on the same data folder. `startProcess` waits for the child to send its address, and `current`
 * holds the latest child. Call `kill` before `restart`, which does not stop the running child
 * itself.
 */
import { fork } from "node:child_process";
import { once } from "node:events";
import { join } from "node:path";
import type { Settings } from "../../supabase/functions/_shared/settings.ts";
import type { BackendAddress } from "../host.ts";
import { throwawayFolder } from "./throwawayFolder.ts";

async function startProcess(dir: string, appUrl: string, ownSettings: Settings) {
  const child = fork(
    join(import.meta.dirname, "hostProcess.ts"),
    [dir, appUrl, JSON.stringify(ownSettings)],
    { execArgv: [] },
  );
  // Listened for from the start, so that an exit before the first message rejects the wait below,
  // and `kill` also resolves for a child already gone.
  const exited = once(child, "exit");
  const address = await new Promise<BackendAddress>((resolve, reject) => {
    child.once("message", resolve);
    void exited.then(() => reject(new Error("The backend did not start.")));
  });

  async function kill() {
    child.kill("SIGKILL");
    await exited;
  }
  return { address, kill };
}

/** A seeded backend in a process of its own, which a test may kill without warning and start again. */
export async function startKillableHost(appUrl: string, ownSettings: Settings = {}) {
  await using running = new AsyncDisposableStack();
  const { dir, jwtSecret } = running.use(await throwawayFolder());
  let current = await startProcess(dir, appUrl, ownSettings);
  // Looks up `current` only at disposal, so it ends the child of the last restart, and does so
  // before the folder is removed, as the stack unwinds in reverse.
  running.defer(() => current.kill());

  const started = running.move();
  return {
    dir,
    jwtSecret,
    address: () => current.address,
    kill: () => current.kill(),
    async restart() {
      current = await startProcess(dir, appUrl, ownSettings);
    },
    [Symbol.asyncDispose]: () => started.disposeAsync(),
  };
}
