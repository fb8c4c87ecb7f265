/*
 * Renders the child-safety policy as a complete HTML page and serves it through a Vite plugin.
 * Vite's resolved settings are kept in the plugin's closure when the configuration is ready; the
 * development server and the build then both call render with them, so they give the same page.
 */
import { readFileSync } from "node:fs";
import { parseEnv } from "node:util";
import type { Plugin } from "vite";
import { escapeHtml } from "../../src/platform/text/escapeHtml.ts";
import { POLICY_TITLE, policyHtml } from "../../src/posts/childSafety/policy.ts";

const FILE_NAME = "child-safety.html";

const read = (path: string) => readFileSync(new URL(`../../${path}`, import.meta.url), "utf8");

function render(env: Record<string, string | undefined>): string {
  const defaults = parseEnv(read(".env.example"));
  // An empty setting counts as missing and falls back to the example file's value.
  const setting = (name: string) => env[name] || defaults[name] || "";
  // Trailing slashes go, since the canonical link adds its own before the file name.
  const origin = setting("VITE_WEB_APP_ORIGIN").replace(/\/+$/, "");
  const policy = policyHtml({
    publisherName: setting("VITE_PUBLISHER_NAME"),
    appPackageId: setting("VITE_APP_PACKAGE_ID"),
    childSafetyEmail: setting("VITE_CHILD_SAFETY_EMAIL"),
    childSafetyUpdatedOn: setting("VITE_CHILD_SAFETY_UPDATED_ON"),
  });
  return `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${POLICY_TITLE}</title>
<meta name="description" content="How Zumi Chat prevents and answers child sexual abuse and exploitation.">
<meta name="robots" content="index, follow">
<link rel="canonical" href="${escapeHtml(origin)}/${FILE_NAME}">
<style>body { margin: 0 } ${read("src/posts/childSafety/policy.css")}</style>
</head>
<body><main class="policy">${policy}</main></body>
</html>`;
}

/** Gives the child-safety standards a static page, in a build and on the development server. */
export function childSafetyPage(): Plugin {
  // Stays empty until configResolved, which Vite calls before the two hooks that render.
  let env = {};
  return {
    name: "child-safety-page",
    configResolved(config) {
      env = config.env;
    },
    configureServer(server) {
      // Rendered anew for each request, so a changed stylesheet shows without a restart.
      server.middlewares.use(`/${FILE_NAME}`, (_, response) => {
        response.setHeader("content-type", "text/html").end(render(env));
      });
    },
    generateBundle() {
      this.emitFile({ type: "asset", fileName: FILE_NAME, source: render(env) });
    },
  };
}
