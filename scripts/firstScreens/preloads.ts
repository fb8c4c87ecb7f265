import type { Plugin } from "vite";
import { chunksFor, chunksOf, inProject, SCREENS } from "./screens.ts";

const ROUTE_TABLE = inProject("src/app/routes/routeTable.ts");

type Files = Record<"mobile" | "desktop" | "routeTable", string[]>;

/** Runs in the page, as text. It only guesses the shell: a wrong guess costs a download and nothing else. */
function preload(files: Files) {
  // As in src/app/routes/firstScreens.ts.
  const firstScreens = ["/", "/login", "/home", "/home/messages"];
  const path = location.pathname;
  const isDesktop = () => matchMedia("(min-width: 1280px) and (pointer: fine)").matches;
  const inShell = path === "/" || path.startsWith("/home");
  const shell = inShell ? files[isDesktop() ? "desktop" : "mobile"] : [];
  for (const href of new Set([...shell, ...(firstScreens.includes(path) ? [] : files.routeTable)]))
    document.head.append(Object.assign(document.createElement("link"), { rel: "modulepreload", href }));
}

/** Has the page ask for the code of its address beside the entry, and not only once the entry has run. */
export const firstScreenPreloads: Plugin = {
  name: "first-screen-preloads",
  apply: "build",
  transformIndexHtml(html, { bundle = {} }) {
    const chunks = chunksOf(Object.values(bundle));
    const { app, mobile, desktop } = SCREENS;
    const entry = chunksFor(app, chunks);
    const files = Object.entries({ mobile, desktop, routeTable: ROUTE_TABLE }).map(([name, module]) => [
      name,
      chunksFor(module, chunks).flatMap((chunk) => (entry.includes(chunk) ? [] : `/${chunk.fileName}`)),
    ]);
    const script = `<script>(${preload})(${JSON.stringify(Object.fromEntries(files))})</script>`;
    // A script that follows a style sheet would wait for it.
    return html.replace('<link rel="stylesheet"', (link) => `${script}\n    ${link}`);
  },
};
