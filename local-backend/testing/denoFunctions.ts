/*
 * Runs a bundled entry file in a Deno process of its own and hands back its address once it
 * listens. The process is started directly, its network is limited to this computer, and a
 * preloaded script redirects vendor requests. The caller must dispose of the result, which ends
 * the process and waits for it.
 */
import { execFileSync, spawn } from "node:child_process";
import { once } from "node:events";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { createInterface } from "node:readline";
import type { Settings } from "../../supabase/functions/_shared/settings.ts";
import { backend } from "./backend.ts";

/** The package's launcher would leave the program itself running when it is ended. */
function denoProgram() {
  const launcher = createRequire(import.meta.url).resolve("deno/bin.cjs");
  const env = { ...process.env, DENO_NO_UPDATE_CHECK: "1" };
  // The launcher is run once, only to ask Deno for the path of its own executable.
  return execFileSync(process.execPath, [launcher, "eval", "console.log(Deno.execPath())"], { env })
    .toString()
    .trim();
}

/**
 * Serves a bundle of the server functions on Deno against the test backend. It can fetch no package, and
 * reaches only this computer: a request to a vendor goes to `vendorUrl` instead.
 */
export async function startOnDeno(entry: string, vendorUrl: string, settings: Settings) {
  const redirectVendors = `
    const send = fetch;
    globalThis.fetch = (to, init) =>
      send(typeof to === "string" ? to.replace(/^https:\\/\\/[^/]+/, "${vendorUrl}") : to, init);`;
  const flags = [
    "--no-config",
    "--no-npm",
    "--no-remote",
    "--allow-env",
    "--allow-sys",
    "--allow-net=127.0.0.1",
  ];
  const preload = `--preload=data:text/javascript,${encodeURIComponent(redirectVendors)}`;
  // The environment is listed in full instead of inherited, and `settings` comes last so that it
  // can override the entries. Port 0 lets the system choose a free port.
  const deno = spawn(denoProgram(), ["run", ...flags, preload, entry], {
    cwd: dirname(entry),
    stdio: ["ignore", "inherit", "pipe"],
    env: {
      NO_COLOR: "1",
      DENO_NO_UPDATE_CHECK: "1",
      DENO_DIR: join(dirname(entry), "../deno"),
      DENO_SERVE_ADDRESS: "tcp:127.0.0.1:0",
      APP_URL: backend.appUrl,
      SUPABASE_URL: backend.url,
      SUPABASE_DB_URL: backend.databaseUrl,
      SUPABASE_PUBLISHABLE_KEYS: JSON.stringify({ default: backend.anonKey }),
      SUPABASE_SECRET_KEYS: JSON.stringify({ default: backend.serviceKey }),
      ...settings,
    },
  });
  // Registered before the wait below, so an early end is noticed.
  const exited = once(deno, "close");

  const url = await new Promise<string>((resolve, reject) => {
    // Reading goes on after the address is found, which passes later output on and keeps the pipe
    // from filling up.
    createInterface(deno.stderr).on("line", (line) => {
      const [, address] = /^Listening on (http:[^ ]+)\//.exec(line) ?? [];
      if (address) resolve(address);
      else console.error(line);
    });
    exited.then(() => reject(new Error("Deno ended before it listened")), reject);
  });
  return {
    url,
    async [Symbol.asyncDispose]() {
      deno.kill();
      await exited;
    },
  };
}
