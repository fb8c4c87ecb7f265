// Writes what the Supabase CLI needs to deploy the server functions: an entry for each in config.toml,
// and Deno's import map. With --check it fails when the committed files are stale.
import { globSync, readFileSync } from "node:fs";
import { serverFunctions } from "../supabase/functions/router.ts";
import { writeGenerated } from "./writeGenerated.ts";

const CONFIG = "supabase/config.toml";
const MARKER = '# Written by "npm run functions:config" from here on.\n';

function config() {
  const [byHand] = readFileSync(CONFIG, "utf8").split(MARKER);
  const entries = serverFunctions
    .map(({ name }) => name)
    .toSorted()
    .map(
      (name) => `
[functions.${name}]
entrypoint = "./functions/main.ts"
import_map = "./functions/deno.json"
verify_jwt = false
`,
    );
  return `${byHand}${MARKER}# The wrapper checks each caller's token itself, and some functions serve visitors.\n${entries.join("")}`;
}

/** A package's name and, when there is one, the path inside it. */
const PACKAGE_IMPORT = /(?:from |import\()"((?:@[\w-]+\/)?\w[\w.-]*)(\/[^"]+)?"/g;

/** What the functions import, at the versions that the tests ran. A path inside a package needs its own entry. */
function importMap() {
  const { packages } = JSON.parse(readFileSync("package-lock.json", "utf8"));
  const imports = globSync("supabase/functions/**/*.ts", { exclude: ["**/*.test.ts"] })
    .flatMap((file) => [...readFileSync(file, "utf8").matchAll(PACKAGE_IMPORT)])
    .map(([, name, path = ""]) => [
      name + path,
      `npm:${name}@${packages[`node_modules/${name}`].version}${path}`,
    ])
    .toSorted();
  return `${JSON.stringify({ imports: Object.fromEntries(imports) }, null, 2)}\n`;
}

writeGenerated(CONFIG, config(), "functions:config");
writeGenerated("supabase/functions/deno.json", importMap(), "functions:config");
