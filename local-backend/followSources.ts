import { watch } from "node:fs";
import { registerHooks } from "node:module";
import { dirname } from "node:path";
import { pathToFileURL } from "node:url";

const EDITION = "edition";
/** An editor writes a file in several steps, and several files at once. */
const PAUSE_MS = 100;

/**
 * Gives a module as its file and those beside and below it now stand. What is running goes on with the code that it began
 * with. The modules in `once` are never loaded again.
 */
export async function followSources<Module>(entry: string, once: string[] = []) {
  const folder = pathToFileURL(`${dirname(entry)}/`).href;
  const kept = new Set(once.map((file) => pathToFileURL(file).href));
  const hooks = registerHooks({
    resolve(specifier, context, resolve) {
      const found = resolve(specifier, context);
      const edition = context.parentURL && new URL(context.parentURL).searchParams.get(EDITION);
      const isFollowed = edition && found.url.startsWith(folder) && !kept.has(found.url);
      return isFollowed ? { ...found, url: `${found.url}?${EDITION}=${edition}` } : found;
    },
  });
  const load = (edition: number): Promise<Module> =>
    import(edition === 0 ? pathToFileURL(entry).href : `${pathToFileURL(entry).href}?${EDITION}=${edition}`);

  let editions = 0;
  let latest = await load(editions);
  let pause: NodeJS.Timeout | undefined;
  const watcher = watch(dirname(entry), { recursive: true }, () => {
    clearTimeout(pause);
    pause = setTimeout(async () => {
      const edition = ++editions;
      try {
        const module = await load(edition);
        if (edition === editions) latest = module;
      } catch (error) {
        console.error("The edited sources cannot be loaded, so the last ones that could stay in use:", error);
      }
    }, PAUSE_MS);
  });

  return {
    current: () => latest,
    stop() {
      watcher.close();
      clearTimeout(pause);
      hooks.deregister();
    },
  };
}
