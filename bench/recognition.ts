import type { Intent } from "../supabase/functions/assistant/dispatch/intents.ts";
import { recognise } from "../supabase/functions/assistant/dispatch/recognise.ts";
import { readUtterance } from "../supabase/functions/assistant/dispatch/utterance.ts";
import { HELD_BACK } from "./sentences/heldBack.ts";
import type { Sentences } from "./sentences/Sentences.ts";
import { TUNING } from "./sentences/tuning.ts";
import type { Figure } from "./tools/figure.ts";

const understand = (sentence: string) => recognise(readUtterance(sentence));

/** A label names the intent, or the page, task or document that a general intent is about. */
function fits(label: string, intent: Intent | null) {
  const values = JSON.stringify(intent).replace(/\?to=\d+/g, "");
  return label.split("|").some((name) => values.includes(`"${name}"`));
}

function share(name: string, wrong: boolean[], atMost: number): Figure {
  const count = wrong.filter(Boolean).length;
  return {
    name,
    value: (100 * count) / wrong.length,
    atMost,
    unit: "%",
    note: `${count} of ${wrong.length}`,
  };
}

function errorRates(set: string, { requests, talk }: Sentences) {
  const missed = Object.entries(requests).flatMap(([label, sentences]) =>
    sentences.map((sentence) => !fits(label, understand(sentence))),
  );
  const mistaken = talk.map((sentence) => understand(sentence) !== null);
  return [
    share(`${set} requests that miss their intent`, missed, 10),
    share(`${set} talk that is taken for a request`, mistaken, 2),
  ];
}

/** The best of three, so that a pause of the machine is not counted. */
function timeOf(sentence: string) {
  const once = () => {
    const start = performance.now();
    understand(sentence);
    return performance.now() - start;
  };
  return Math.min(once(), once(), once());
}

/** How well the rules alone understand sentences. Only the held-back ones say how they do with new wordings. */
export async function measure(): Promise<Figure[]> {
  const rates = [...errorRates("Tuning", TUNING), ...errorRates("Held-back", HELD_BACK)];
  const times = HELD_BACK.talk.map(timeOf);
  return [
    ...rates,
    { name: "The slowest sentence to pass every rule", value: Math.max(...times), atMost: 5, unit: "ms" },
  ];
}
