import type { Plugin } from "vite";
import { inProject, screensByModule } from "./screens.ts";

/** What pages of any feature may take. Packed with the desktop's own code, it would bring that along. */
const COMMON = /\/(node_modules|src\/(platform|ui|core))\//;

/** React is compiled beside the app's code, and stays in the browser's cache from release to release. */
const REACT = /\/node_modules\/(react|react-dom|scheduler)\/|\/startup\/reactRoot\.ts$/;

/** What the trial build leaves out of the entry. */
const PAGE = [inProject("index.html"), "\0vite/modulepreload-polyfill.js", "\0vite/preload-helper.js"];

/** The first screens that take a few lines of these are the desktop's, but a phone needs them as well: it listens for a ring. */
const CALLS = /\/src\/calls\//;

const APP = { name: "app", priority: 4 };

/** A group takes its dependencies along, so the more widely shared has its pick first. */
function groupOf(id: string, screens: string[]) {
  // The sign-in page adds little to the basics that nearly every page needs, and so saves a request.
  if (screens.includes("app") || screens.includes("login")) return APP;
  // The phone's shell, its home page and its messages list: small, and mostly used in one visit.
  if (screens.some((screen) => screen !== "desktop") || CALLS.test(id)) return { name: "home", priority: 3 };
  return COMMON.test(id) ? { name: "desktop-shared", priority: 2 } : { name: "desktop", priority: 1 };
}

/**
 * Packs what the first screens need into a few chunks. Left alone, the bundler cuts them finer with
 * every page that shares some, and a request costs more than a small module.
 */
export const firstScreenChunks: Plugin = {
  name: "first-screen-chunks",
  apply: "build",
  async config() {
    const groupById = new Map(PAGE.map((id) => [id, APP]));
    for (const [id, screens] of await screensByModule()) groupById.set(id, groupOf(id, screens));
    const priorities = new Map([...groupById.values()].map(({ name, priority }) => [name, priority]));
    const groups = [
      { name: "react", test: REACT, priority: 5 },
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
