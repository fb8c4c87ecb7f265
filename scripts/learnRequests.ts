// Learns from sentences how people ask My AI for things. With --check it fails when what was learned is stale.
import { DESCRIPTIONS } from "../supabase/functions/assistant/dispatch/descriptions.ts";
import { learn } from "./learning/learn.ts";
import { LESSONS, readSentences } from "./learning/sentences.ts";
import { writeGenerated } from "./writeGenerated.ts";

const examples = DESCRIPTIONS.flatMap(({ name, likeness = name, examples }) =>
  examples.map((text) => ({ text, kind: likeness })),
);
const sentences = [...examples, ...readSentences(LESSONS)];
writeGenerated(
  "supabase/functions/assistant/dispatch/likeness/learned.ts",
  `// Learned from the sentences in scripts/learning/ by "npm run requests:learn". Do not edit.\n\nexport const LEARNED = ${JSON.stringify(learn(sentences), null, 2)};\n`,
  "requests:learn",
);
