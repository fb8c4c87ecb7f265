// The entry point of every deployed function, bundled by scripts/bundling/bundleFunctions.ts.
// Locally, local-backend/functions.ts takes its place.
import postgres from "postgres";
import { publicKeys, secretKeys } from "./_shared/apiKeys.ts";
import { createStatelessClient } from "./_shared/clients.ts";
import { realAdapters } from "./_shared/ports/ports.ts";
import type { Runtime } from "./_shared/runtime.ts";
import { routeRequest } from "./router.ts";

declare const Deno: {
  env: { toObject(): Record<string, string> };
  serve(handler: (request: Request) => Promise<Response>): void;
};
/** The hosted runtime's. Plain Deno has none, and needs none: it does not stop after a reply. */
declare const EdgeRuntime: { waitUntil(work: Promise<unknown>): void } | undefined;

const settings = Deno.env.toObject();

function required(name: string, value = settings[name]) {
  if (!value) throw new Error(`The setting ${name} is missing.`);
  return value;
}

const url = required("SUPABASE_URL");
const serviceKey = required("SUPABASE_SECRET_KEYS", secretKeys(settings)[0]);

const runtime: Runtime = {
  url,
  appUrl: required("APP_URL").replace(/\/+$/, ""),
  anonKey: required("SUPABASE_PUBLISHABLE_KEYS", publicKeys(settings)[0]),
  sql: postgres(required("SUPABASE_DB_URL"), {
    // A transaction pooler keeps no prepared statements, and hangs on statements sent ahead of an answer.
    prepare: false,
    max_pipeline: 1,
    // Every worker of every function has a pool of its own.
    max: 3,
    idle_timeout: 10,
  }),
  serviceKey,
  admin: createStatelessClient(url, serviceKey),
  ports: realAdapters(settings),
  settings,
  keepAlive(work) {
    if (typeof EdgeRuntime !== "undefined") EdgeRuntime.waitUntil(work);
  },
};

Deno.serve((request) => routeRequest(request, runtime));
