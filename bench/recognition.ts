import type { Intent } from "../supabase/functions/assistant/dispatch/intents.ts";
import { recognise } from "../supabase/functions/assistant/dispatch/recognise.ts";
import { readUtterance } from "../supabase/functions/assistant/dispatch/utterance.ts";
import { HELD_BACK } from "./sentences/heldBack.ts";
import type { Sentences } from "./sentences/Sentences.ts";
import { TUNING } from "./sentences/tuning.ts";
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

/**
 * How well the rules alone understand sentences. The limits are what they reach today, and `npm test` holds them, so
 * that a change shows at once what it costs. Which held-back sentences fail is told to nobody: they would be tuned on.
 */
export async function measure(): Promise<Figure[]> {
  const missed = missedOf(TUNING);
  const mistaken = mistakenOf(TUNING);
  return [
    { name: "Tuning requests missed", value: missed.length, atMost: 24, note: missed.join(" · ") },
    { name: "Tuning talk mistaken", value: mistaken.length, atMost: 1, note: mistaken.join(" · ") },
    {
      name: "Held-back requests missed",
      value: missedOf(HELD_BACK).length,
      atMost: 14,
      note: `of ${labelled(HELD_BACK).length}`,
    },
    {
      name: "Held-back talk mistaken",
      value: mistakenOf(HELD_BACK).length,
      atMost: 1,
      note: `of ${HELD_BACK.talk.length}`,
    },
    {
      name: "The slowest sentence to pass every rule",
      value: Math.max(...HELD_BACK.talk.map(timeOf)),
      atMost: 5,
      unit: "ms",
    },
  ];
}
