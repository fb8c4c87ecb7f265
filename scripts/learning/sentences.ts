import { readdirSync, readFileSync } from "node:fs";

/** A sentence as people type it, and the name of the description that it asks for; "talk" asks for none. */
export type Sentence = { text: string; kind: string };

/** What recognition learns from: one sentence to a line, each list under "# " and the name of its kind. */
export const LESSONS = new URL("sentences/", import.meta.url);

export function readSentences(folder: URL): Sentence[] {
  return readdirSync(folder)
    .toSorted()
    .flatMap((file) => readFileSync(new URL(file, folder), "utf8").split(/^# /m).slice(1))
    .flatMap((list) => {
      const [kind = "", ...texts] = list.split("\n").filter(Boolean);
      return texts.map((text) => ({ text, kind }));
    });
}
