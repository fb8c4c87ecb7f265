import { isBuiltin } from "node:module";
import { join } from "node:path";
import { build, type Plugin } from "vite";

const ROOT = join(import.meta.dirname, "../..");

/** The hosted runtime knows Node's modules only by their prefixed names. */
const prefixBuiltins: Plugin = {
  name: "prefix-builtins",
  enforce: "pre",
  resolveId: (id) => (isBuiltin(id) ? { id: id.replace(/^(node:)?/, "node:"), external: true } : null),
};

/**
 * Writes what is deployed: `main.js` with all its packages, and beside it a chunk for each `import()`, which
 * only the functions that need it load.
 */
export async function bundleFunctions(outDir: string) {
  await build({
    root: ROOT,
    configFile: false,
    envDir: false,
    publicDir: false,
    logLevel: "warn",
    plugins: [prefixBuiltins],
    ssr: { noExternal: true },
    build: { ssr: "supabase/functions/main.ts", outDir, emptyOutDir: true, minify: true, target: "es2023" },
  });
  return join(outDir, "main.js");
}
