import { clausesOf } from "../../supabase/functions/assistant/dispatch/clauses.ts";
import type { Intent } from "../../supabase/functions/assistant/dispatch/intents.ts";
import { evidenceOf } from "../../supabase/functions/assistant/dispatch/likeness/evidence.ts";
import { judge } from "../../supabase/functions/assistant/dispatch/likeness/judge.ts";
import { recognise } from "../../supabase/functions/assistant/dispatch/recognise.ts";
import { readUtterance } from "../../supabase/functions/assistant/dispatch/utterance.ts";
import { readSentences, type Sentence } from "./sentences.ts";

/** The whole road of a typed text: no client looks for requests of its own. */
export const understand = (text: string) => recognise(readUtterance(text));

/** A label names the intent, or the page, task or document that a general intent is about. */
export function fits(label: string, intent: Intent | null) {
  const values = JSON.stringify(intent).replace(/\?(?:(?:to|u|amount)=[\d.]+&?)+/g, "");
  return label.split("|").some((name) => values.includes(`"${name}"`));
}

/** Kinds of sentences whose requests go by another name, at least if they give a detail. */
const ALSO_KNOWN_AS = new Map([
  ["task.video.start", "task.video.start|media.video.generate"],
  ["task.livestream.start", "task.livestream.start|live.broadcast.start"],
  ["page.open:call", "/home/dial"],
]);
const labelOf = (kind: string) => ALSO_KNOWN_AS.get(kind) ?? kind.slice(kind.indexOf(":") + 1);

const isUnderstood = ({ text, kind }: Sentence) => {
  const intent = understand(text);
  return kind === "talk" ? intent === null : fits(labelOf(kind), intent);
};

/** Finds the lesson for which a misread sentence is taken: the one with which it shares the rarest words. */
function rivalFinder(sentences: Sentence[]) {
  const evidence = ({ text }: Sentence) => new Set(evidenceOf(clausesOf(text), () => true));
  const lessons = sentences.map((sentence) => ({ ...sentence, evidence: evidence(sentence) }));
  const uses = new Map<string, number>();
  for (const name of lessons.flatMap((lesson) => [...lesson.evidence]))
    uses.set(name, (uses.get(name) ?? 0) + 1);

  return (misread: Sentence) => {
    const isTalk = understand(misread.text) === null;
    const takenFor = isTalk ? "talk" : judge(clausesOf(misread.text)).kind;
    const own = [...evidence(misread)];
    const likenessTo = (lesson: (typeof lessons)[number]) =>
      own.reduce((sum, name) => sum + (lesson.evidence.has(name) ? 1 / (uses.get(name) ?? 1) : 0), 0);
    return lessons
      .filter(({ kind }) => kind !== misread.kind && (kind === takenFor || takenFor === misread.kind))
      .map((lesson) => ({ ...lesson, likeness: likenessTo(lesson) }))
      .toSorted((a, b) => b.likeness - a.likeness)[0];
  };
}

/** What recognition was taught and no longer understands, with the lesson that took it: one line each. */
export function forgotten(): string[] {
  const sentences = readSentences();
  const lost = sentences.filter((sentence) => !sentence.isGivenUp && !isUnderstood(sentence));
  if (lost.length === 0) return [];
  const findRival = rivalFinder(sentences);
  return lost.map((sentence) => {
    const rival = findRival(sentence);
    return `"${sentence.text}" (${sentence.kind}) is taken for "${rival?.text}" (${rival?.kind})`;
  });
}
