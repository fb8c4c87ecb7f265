import type { Plugin } from "vite";
import { screensByModule } from "./screens.ts";

/** What pages of any feature may take. Packed with a screen's own code, it would bring that along. */
const COMMON = /\/(node_modules|src\/(platform|ui|core))\//;

/** A group takes its dependencies along, so the more widely shared has its pick first. */
function groupOf(id: string, screens: string[]) {
  if (screens.length === 1 && !COMMON.test(id)) return { name: `${screens[0]}-screen`, priority: 1 };
  // The sign-in page takes only the basics, which nearly every page needs too.
  if (screens.includes("login")) return { name: "basics", priority: 99 };
  return { name: screens.join("-"), priority: 1 + screens.length };
}

/**
 * Packs together the modules that the same first screens need. Left alone, the bundler cuts them finer
 * with every page that shares some, and a request costs more than a small module.
 */
export const firstScreenChunks: Plugin = {
  name: "first-screen-chunks",
  apply: "build",
  async config() {
    const groupById = new Map(
      [...(await screensByModule())].map(([id, screens]) => [id, groupOf(id, screens)]),
    );
    const priorities = new Map([...groupById.values()].map(({ name, priority }) => [name, priority]));
    const groups = [
      // What every page needs compresses better as one file.
      { name: "app", tags: ["$initial" as const], priority: 100 },
      ...[...priorities].map(([name, priority]) => ({
        name,
        priority,
        test: (id: string) => groupById.get(id)?.name === name,
      })),
      // A much-used icon would otherwise be a request of its own, at three times its size.
      { name: "icons", test: /lucide-react/, minShareCount: 4 },
    ];
    return { build: { rolldownOptions: { output: { codeSplitting: { groups } } } } };
  },
};
