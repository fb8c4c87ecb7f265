import { Hono } from "hono";
import { createStatelessClient } from "../supabase/functions/_shared/clients.ts";
import { routeRequest } from "../supabase/functions/router.ts";
import type { HostContext, Service } from "./context.ts";
import { connect } from "./database/openDatabase.ts";

/** Serves the server functions as the hosted runtime would. */
export async function startFunctions(context: HostContext): Promise<Service> {
  const { url, appUrl, anonKey, serviceKey, ports } = context;
  const settings = { ...context.settings, JOB_SECRET: serviceKey };
  // A pool of their own: a function that waits for the REST service must not hold its last connection.
  const sql = connect(context.databaseUrl, 16);
  const admin = createStatelessClient(url, serviceKey);
  const unfinished = new Set<Promise<unknown>>();

  function keepAlive(work: Promise<unknown>) {
    unfinished.add(work);
    work.finally(() => unfinished.delete(work));
  }
  const runtime = { url, appUrl, anonKey, sql, admin, ports, settings, keepAlive };

  return {
    routes: new Hono().all("/*", (c) => routeRequest(c.req.raw, runtime)),
    async stop() {
      await Promise.race([Promise.all(unfinished), new Promise((done) => setTimeout(done, 3000).unref())]);
      await sql.end({ timeout: 1 });
    },
  };
}
