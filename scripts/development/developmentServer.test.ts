/*
 * Runs the project's Vite server as middleware behind a plain HTTP listener and makes real
 * requests to it.
 */
import { mkdirSync, mkdtempDisposableSync, writeFileSync } from "node:fs";
import { join, relative } from "node:path";
import { createServer } from "vite";
import { expect, test } from "vitest";
import { listen } from "../../local-backend/listen.ts";
import { projectRoot } from "../../local-backend/settings.ts";

test("the development server gives out the client's sources, but neither the backend's keys nor files to an editor", {
  timeout: 60_000,
}, async () => {
  // Undone in reverse order: the listener closes first, then Vite, and the folder goes last
  // because Vite's cache lies in it.
  await using running = new AsyncDisposableStack();
  mkdirSync(join(projectRoot, ".local"), { recursive: true });
  const folder = running.use(mkdtempDisposableSync(join(projectRoot, ".local/keys-"))).path;
  const keys = join(folder, "keys.json");
  writeFileSync(keys, '{ "key": "top secret" }');

  const vite = await createServer({
    root: projectRoot,
    logLevel: "silent",
    // Not the cache that a running "npm start" depends on.
    cacheDir: join(folder, "cache"),
    optimizeDeps: { noDiscovery: true },
    server: { middlewareMode: true, ws: false, watch: null },
  });
  running.defer(() => vite.close());
  const app = await listen();
  running.defer(app.close);
  app.server.on("request", vite.middlewares);
  const read = async (path: string) => (await fetch(`http://127.0.0.1:${app.port}/${path}`)).text();

  // Shows that sources do get through; otherwise the checks below would also pass on empty
  // replies.
  expect(await read("src/ui/tone.ts")).toContain("softTone");
  // The keys are asked for by their path under the root and by Vite's prefix for absolute paths,
  // each plain, as an import and as raw text.
  for (const path of [relative(projectRoot, keys), `@fs${keys}`]) {
    for (const query of ["", "?import", "?import&raw"])
      expect(await read(path + query)).not.toContain("top secret");
  }

  // A browser sets this header itself, so here it stands for a page of another site.
  const opening = await fetch(`http://127.0.0.1:${app.port}/__open-in-editor?file=none`, {
    headers: { "sec-fetch-site": "cross-site" },
  });
  expect(opening.status).toBe(403);
});
