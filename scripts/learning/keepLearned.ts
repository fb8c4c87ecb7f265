import { createHash } from "node:crypto";
import { existsSync, globSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";

const ROOT = join(import.meta.dirname, "../..");
const RULES = "supabase/functions/assistant/dispatch";
const LEARNED = join(ROOT, RULES, "likeness/learned.js");
/** Whatever changes how a sentence is read. */
const SOURCES = [
  `${RULES}/**/*.ts`,
  "supabase/functions/_shared/catalogues/{figures/*,callingOff,simplified}.ts",
  "scripts/learning/**/*.*",
];

function digestOfSources() {
  const digest = createHash("sha256");
  for (const file of globSync(SOURCES, { cwd: ROOT }).toSorted())
    if (!file.endsWith(".test.ts")) digest.update(file).update(readFileSync(join(ROOT, file)));
  return digest.digest("hex");
}

/** Learns the requests anew when they have not been learned here, or a sentence or a rule has changed since. */
export default async function keepLearned() {
  const head = `// @ts-self-types="./learned.d.ts"\n// Learned from ${digestOfSources()}\n`;
  if (existsSync(LEARNED) && readFileSync(LEARNED, "utf8").startsWith(head)) return;
  const [{ learn }, { readSentences }] = await Promise.all([import("./learn.ts"), import("./sentences.ts")]);
  const ownFile = `${LEARNED}.${process.pid}`;
  writeFileSync(
    ownFile,
    `${head}export const LEARNED = ${JSON.stringify(learn(readSentences()), null, 2)};\n`,
  );
  // In one step, since several checks may start at once.
  renameSync(ownFile, LEARNED);
}
