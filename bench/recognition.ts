import { fits, understand } from "../scripts/learning/understood.ts";
import { HELD_BACK } from "./sentences/heldBack.ts";
import type { Sentences } from "./sentences/Sentences.ts";
import type { Figure } from "./tools/figure.ts";

const labelled = ({ requests }: Sentences) =>
  Object.entries(requests).flatMap(([label, sentences]) =>
    sentences.map((sentence) => ({ label, sentence })),
  );

const missedOf = (set: Sentences) =>
  labelled(set).flatMap(({ label, sentence }) => (fits(label, understand(sentence)) ? [] : sentence));
const mistakenOf = ({ talk }: Sentences) => talk.filter((sentence) => understand(sentence) !== null);

/** The best of ten, so that a pause of the machine is not counted. */
function timeOf(sentence: string) {
  const once = () => {
    const start = performance.now();
    understand(sentence);
    return performance.now() - start;
  };
  return Math.min(...Array.from({ length: 10 }, once));
}

/**
 * How well sentences are understood, without a language model, that were held back from learning. The limits are what is
 * reached today, and `npm test` holds them. Which sentences fail is told to nobody: they would be learned.
 */
export async function measure(): Promise<Figure[]> {
  return [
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
