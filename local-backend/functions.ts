import { join } from "node:path";
import { Hono } from "hono";
import { createStatelessClient } from "../supabase/functions/_shared/clients.ts";
import * as router from "../supabase/functions/router.ts";
import { hookSecretOf } from "./auth/hook.ts";
import type { HostContext, Service } from "./context.ts";
import { connect } from "./database/openDatabase.ts";
import { followSources } from "./followSources.ts";
import { projectRoot } from "./settings.ts";

const FOLDER = join(projectRoot, "supabase/functions");
/** A refusal is known by its class, which the stand-ins and adapters throw too. */
const ONCE = ["Refusal.ts", "ports/VendorRefusal.ts"].map((file) => join(FOLDER, "_shared", file));

/** Serves the server functions as the hosted runtime would. */
export async function startFunctions(context: HostContext): Promise<Service> {
  const { url, appUrl, anonKey, serviceKey, ports } = context;
  const settings = { ...context.settings, JOB_SECRET: serviceKey, AUTH_HOOK_SECRET: hookSecretOf(context) };
  // A pool of their own: a function that waits for the REST service must not hold its last connection.
  const sql = connect(context.databaseUrl, 16);
  const admin = createStatelessClient(url, serviceKey);
  const unfinished = new Set<Promise<unknown>>();

  function keepAlive(work: Promise<unknown>) {
    unfinished.add(work);
    work.finally(() => unfinished.delete(work));
  }
  const sources = context.isDeveloped
    ? await followSources<typeof router>(join(FOLDER, "router.ts"), ONCE)
    : { current: () => router, stop() {} };
  const runtime = { url, appUrl, anonKey, serviceKey, sql, admin, ports, settings, keepAlive };

  return {
    routes: new Hono().all("/*", (c) => sources.current().routeRequest(c.req.raw, runtime)),
    async stop() {
      sources.stop();
      await Promise.race([Promise.all(unfinished), new Promise((done) => setTimeout(done, 3000).unref())]);
      await sql.end({ timeout: 1 });
    },
  };
}
