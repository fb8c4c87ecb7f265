import type { Server } from "node:http";
import { relative } from "node:path";
import { getRequestListener } from "@hono/node-server";
import { serveStatic } from "@hono/node-server/serve-static";
import { Hono } from "hono";
import { build, createServer, type InlineConfig, normalizePath, type Plugin } from "vite";
import type { Settings } from "../supabase/functions/_shared/settings.ts";
import type { BackendAddress } from "./host.ts";
import { projectRoot } from "./settings.ts";

/** Points the client at this backend. Only settings named VITE_… reach the bundle. */
function viteConfig(backend: BackendAddress, settings: Settings): InlineConfig {
  const values = {
    ...settings,
    VITE_SUPABASE_URL: backend.url,
    VITE_SUPABASE_ANON_KEY: backend.anonKey,
    VITE_STAND_INS: "true",
  };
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

/** Adds "/modules.json": the source files that each script of the build holds, for the size budgets. */
const listModules: Plugin = {
  name: "list-modules",
  generateBundle(_options, bundle) {
    const chunks = Object.values(bundle).filter((file) => file.type === "chunk");
    const entries = chunks.map(({ fileName, modules }) => [
      `/${fileName}`,
      Object.entries(modules)
        .filter(([, { renderedLength }]) => renderedLength > 0)
        .map(([id]) => normalizePath(relative(projectRoot, id))),
    ]);
    const source = JSON.stringify(Object.fromEntries(entries));
    this.emitFile({ type: "asset", fileName: "modules.json", source });
  },
};

/** Makes a production build in `outDir` and serves it as a static host would. */
export async function serveBuild(
  server: Server,
  backend: BackendAddress,
  settings: Settings,
  outDir: string,
) {
  process.env.NODE_ENV = "production";
  await build({ ...viteConfig(backend, settings), plugins: [listModules], build: { outDir } });
  const app = new Hono()
    .get("*", serveStatic({ root: outDir }))
    .get("/assets/*", (c) => c.notFound())
    .get("*", serveStatic({ root: outDir, path: "index.html" }));
  server.on("request", getRequestListener(app.fetch, { overrideGlobalObjects: false }));
}
