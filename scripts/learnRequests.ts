// Learns from sentences how people ask My AI for things. With --check it fails when what was learned is stale.
import { DESCRIPTIONS } from "../supabase/functions/assistant/dispatch/descriptions.ts";
import { learn } from "./learning/learn.ts";
import { LESSONS, readSentences } from "./learning/sentences.ts";
import { writeGenerated } from "./writeGenerated.ts";

const examples = DESCRIPTIONS.flatMap(({ name, likeness = name, examples }) =>
  examples.map((text) => ({ text, kind: likeness })),
);
const kinds = new Set(["talk", ...examples.map(({ kind }) => kind)]);
const lessons = readSentences(LESSONS);
const stray = lessons.find(({ kind }) => !kinds.has(kind));
if (stray) throw new Error(`"${stray.text}" asks for "${stray.kind}", which no description is named.`);
writeGenerated(
  "supabase/functions/assistant/dispatch/likeness/learned.ts",
  `// Learned from the sentences in scripts/learning/ by "npm run requests:learn". Do not edit.\n\nexport const LEARNED = ${JSON.stringify(learn([...examples, ...lessons]), null, 2)};\n`,
  "requests:learn",
);
