import { LESSONS, readSentences } from "../scripts/learning/sentences.ts";
import type { Intent } from "../supabase/functions/assistant/dispatch/intents.ts";
import { recognise } from "../supabase/functions/assistant/dispatch/recognise.ts";
import { readUtterance } from "../supabase/functions/assistant/dispatch/utterance.ts";
import { HELD_BACK } from "./sentences/heldBack.ts";
import type { Sentences } from "./sentences/Sentences.ts";
import type { Figure } from "./tools/figure.ts";

/** The whole road of a typed text: no client looks for requests of its own. */
const understand = (sentence: string) => recognise(readUtterance(sentence));

/** A label names the intent, or the page, task or document that a general intent is about. */
function fits(label: string, intent: Intent | null) {
  const values = JSON.stringify(intent).replace(/\?to=\d+/g, "");
  return label.split("|").some((name) => values.includes(`"${name}"`));
}

const labelled = ({ requests }: Sentences) =>
  Object.entries(requests).flatMap(([label, sentences]) =>
    sentences.map((sentence) => ({ label, sentence })),
  );

const missedOf = (set: Sentences) =>
  labelled(set).flatMap(({ label, sentence }) => (fits(label, understand(sentence)) ? [] : sentence));
const mistakenOf = ({ talk }: Sentences) => talk.filter((sentence) => understand(sentence) !== null);

/** The best of three, so that a pause of the machine is not counted. */
function timeOf(sentence: string) {
  const once = () => {
    const start = performance.now();
    understand(sentence);
    return performance.now() - start;
  };
  return Math.min(once(), once(), once());
}

/** Kinds of learned sentences whose requests go by another name, at least if they give a detail. */
const ALSO_KNOWN_AS = new Map([
  ["task.video.start", "task.video.start|media.video.generate"],
  ["task.livestream.start", "task.livestream.start|live.broadcast.start"],
  ["page.open:call", "/home/dial"],
]);
const labelOf = (kind: string) => ALSO_KNOWN_AS.get(kind) ?? kind.slice(kind.indexOf(":") + 1);

/**
 * How well sentences are understood without a language model: those that recognition has learned from, and others that
 * were held back. The limits are what is reached today, and `npm test` holds them, so that a change shows at once what
 * it costs. Which held-back sentences fail is told to nobody: they would be learned.
 */
export async function measure(): Promise<Figure[]> {
  const lessons = readSentences(LESSONS);
  const misread = lessons.filter(({ text, kind }) =>
    kind === "talk" ? understand(text) : !fits(labelOf(kind), understand(text)),
  );
  return [
    {
      name: "Learned sentences misread",
      value: misread.length,
      atMost: 100,
      note: `of ${lessons.length}: ${misread.map(({ text }) => text).join(" · ")}`,
    },
    {
      name: "Held-back requests missed",
      value: missedOf(HELD_BACK).length,
      atMost: 8,
      note: `of ${labelled(HELD_BACK).length}`,
    },
    {
      name: "Held-back talk mistaken",
      value: mistakenOf(HELD_BACK).length,
      atMost: 4,
      note: `of ${HELD_BACK.talk.length}`,
    },
    {
      name: "The slowest sentence to be understood",
      value: Math.max(...HELD_BACK.talk.map(timeOf)),
      atMost: 5,
      unit: "ms",
    },
  ];
}
