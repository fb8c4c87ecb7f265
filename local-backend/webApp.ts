import type { Server } from "node:http";
import { getRequestListener } from "@hono/node-server";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { build, createServer, type InlineConfig } from "vite";
import type { Settings } from "../supabase/functions/_shared/settings.ts";
import type { BackendAddress } from "./host.ts";
import { projectRoot } from "./settings.ts";

/** Points the client at this backend. Only settings named VITE_… reach the bundle. */
function viteConfig(backend: BackendAddress, settings: Settings): InlineConfig {
  const values = { ...settings, VITE_SUPABASE_URL: backend.url, VITE_SUPABASE_ANON_KEY: backend.anonKey };
  for (const [name, value] of Object.entries(values)) {
    if (name.startsWith("VITE_")) process.env[name] = value;
  }
  return { root: projectRoot, envDir: false, logLevel: "warn", clearScreen: false };
}

/** Serves the app from its sources, with hot reloading. Gives the function that stops it. */
export async function serveSources(server: Server, backend: BackendAddress, settings: Settings) {
  const vite = await createServer({
    ...viteConfig(backend, settings),
    server: { middlewareMode: true, ws: { server } },
  });
  server.on("request", vite.middlewares);
  return () => vite.close();
}

/** Makes a production build in `outDir` and serves it as a static host would. */
export async function serveBuild(
  server: Server,
  backend: BackendAddress,
  settings: Settings,
  outDir: string,
) {
  process.env.NODE_ENV = "production";
  await build({ ...viteConfig(backend, settings), build: { outDir } });
  const app = new Hono()
    .get("*", serveStatic({ root: outDir }))
    .get("/assets/*", (c) => c.notFound())
    .get("*", serveStatic({ root: outDir, path: "index.html" }));
  server.on("request", getRequestListener(app.fetch, { overrideGlobalObjects: false }));
}
