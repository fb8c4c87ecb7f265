import { readdirSync, readFileSync } from "node:fs";
import { DESCRIPTIONS } from "../../supabase/functions/assistant/dispatch/descriptions.ts";

/** A sentence as people type it, and the name of the description that it asks for; "talk" asks for none. */
export type Sentence = {
  text: string;
  kind: string;
  /** Misread, or understood so narrowly that any lesson might cost it. */
  isGivenUp?: boolean;
};

/** One sentence to a line, each list under "# " and the name of its kind. "~ " gives a sentence up. */
const FOLDER = new URL("sentences/", import.meta.url);

/** What recognition learns from: each description's own examples, and the thousands of sentences in the folder. */
export function readSentences(): Sentence[] {
  const examples = DESCRIPTIONS.flatMap(({ name, likeness = name, examples }) =>
    examples.map((text) => ({ text, kind: likeness })),
  );
  const kinds = new Set(["talk", ...examples.map(({ kind }) => kind)]);
  const lists = readdirSync(FOLDER)
    .toSorted()
    .flatMap((file) => readFileSync(new URL(file, FOLDER), "utf8").split(/^# /m).slice(1));
  const sentences = lists.flatMap((list) => {
    const [kind = "", ...lines] = list.split("\n").filter(Boolean);
    if (!kinds.has(kind))
      throw new Error(`No description is named "${kind}", for which there are sentences.`);
    return lines.map((line) => ({ text: line.replace(/^~ /, ""), kind, isGivenUp: line.startsWith("~ ") }));
  });
  return [...examples, ...sentences];
}
