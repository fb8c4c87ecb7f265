import type { Intent } from "../supabase/functions/assistant/dispatch/intents.ts";
import { recognise } from "../supabase/functions/assistant/dispatch/recognise.ts";
import { readUtterance } from "../supabase/functions/assistant/dispatch/utterance.ts";
import type { Figure } from "./figure.ts";
import { REQUESTS, TALK } from "./recognitionSentences.ts";

const heldBack = <Item>(items: Item[]) => items.filter((_, index) => index % 3 === 2);
const understand = (sentence: string) => recognise(readUtterance(sentence));

/** A label names the intent, or the page, task or document that a general intent is about. */
function fits(label: string, intent: Intent | null) {
  const values = JSON.stringify(intent);
  return label.split("|").some((name) => values.includes(`"${name}"`));
}

/** How well the rules alone understand the sentences that they were not tuned on. */
export async function measure(): Promise<Figure[]> {
  const requests = heldBack(
    Object.entries(REQUESTS).flatMap(([label, sentences]) =>
      sentences.map((sentence) => ({ label, sentence })),
    ),
  );
  const talk = heldBack(TALK);
  const missed = requests.filter(({ label, sentence }) => !fits(label, understand(sentence))).length;
  const mistaken = talk.filter(understand).length;

  const times = talk.map((sentence) => {
    const start = performance.now();
    understand(sentence);
    return performance.now() - start;
  });
  const share = (name: string, count: number, of: number, atMost: number) => ({
    name,
    value: (100 * count) / of,
    atMost,
    unit: "%",
    note: `${count} of ${of}`,
  });
  return [
    share("Held-back requests that miss their intent", missed, requests.length, 10),
    share("Held-back talk that is taken for a request", mistaken, talk.length, 2),
    { name: "The slowest sentence to pass every rule", value: Math.max(...times), atMost: 5, unit: "ms" },
  ];
}
