// Writes the entry in config.toml that the Supabase CLI needs for each server function.
// With --check it fails when the committed file is stale.
import { readFileSync } from "node:fs";
import { serverFunctions } from "../supabase/functions/router.ts";
import { writeGenerated } from "./writeGenerated.ts";

const CONFIG = "supabase/config.toml";
const MARKER = '# Written by "npm run functions:config" from here on.\n';

const [byHand] = readFileSync(CONFIG, "utf8").split(MARKER);
const entries = serverFunctions
  .map(({ name }) => name)
  .toSorted()
  .map(
    (name) => `
[functions.${name}]
entrypoint = "./dist/main.js"
verify_jwt = false
`,
  );

writeGenerated(
  CONFIG,
  `${byHand}${MARKER}# The wrapper checks each caller's token itself, and some functions serve visitors.\n${entries.join("")}`,
  "functions:config",
);
