import type { Plugin } from "vite";

/** The development server opens any local file in an editor, for links in its error messages. Other sites may not ask. */
export const ownPagesOpenFiles: Plugin = {
  name: "own-pages-open-files",
  configureServer({ middlewares }) {
    middlewares.use("/__open-in-editor", ({ headers }, response, next) => {
      if (headers["sec-fetch-site"] === "same-origin") return next();
      response.writeHead(403).end();
    });
  },
};
