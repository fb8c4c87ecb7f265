import { readFileSync, writeFileSync } from "node:fs";

/** Writes a generated file or, when the script was called with --check, fails if the committed one differs. */
export function writeGenerated(file: string, content: string, npmScript: string) {
  if (!process.argv.includes("--check")) return writeFileSync(file, content);
  if (readFileSync(file, "utf8") === content) return console.log(`${file} is up to date.`);
  console.error(`${file} is stale. Run "npm run ${npmScript}".`);
  process.exitCode = 1;
}
