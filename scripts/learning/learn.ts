import { evidenceOf, wordsOf } from "../../supabase/functions/assistant/dispatch/likeness/evidence.ts";
import { writeWeights } from "../../supabase/functions/assistant/dispatch/likeness/weights.ts";
import { readUtterance } from "../../supabase/functions/assistant/dispatch/utterance.ts";
import type { Sentence } from "./sentences.ts";

const ROUNDS = 6;
const PACE = 0.8;
/** Draws each weight back to nothing, unless the sentences hold it up. */
const FORGETTING = 1e-4;
const NEGLIGIBLE = 1e-4;
/** What fewer sentences have is chance. */
const FEWEST = 2;

type Lesson = { evidence: number[]; kind: number };

/** Always the same order, so that what is learned changes only with the sentences. */
function shuffler() {
  let state = 7;
  const chance = () => {
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31;
    return state;
  };
  return <Item>(items: Item[]) =>
    items
      .map((item) => ({ item, order: chance() }))
      .sort((a, b) => a.order - b.order)
      .map(({ item }) => item);
}

/** Weights that speak for each kind. The more one has been moved already, the smaller its next step. */
function weightsFor(kinds: number) {
  const weights = new Float64Array(kinds);
  const moved = new Float64Array(kinds).fill(1e-3);
  return {
    weights,
    move(kind: number, slope: number) {
      const sum = (moved[kind] ?? 0) + slope * slope;
      moved[kind] = sum;
      weights[kind] = (weights[kind] ?? 0) - (PACE * slope) / Math.sqrt(sum);
    },
  };
}

/** A softmax regression, by gradient descent. */
function practise(lessons: Lesson[], evidenceCount: number, kinds: number) {
  const shuffle = shuffler();
  const general = weightsFor(kinds);
  const all = Array.from({ length: evidenceCount }, () => weightsFor(kinds));

  for (let round = 0; round < ROUNDS; round++) {
    for (const { evidence, kind: right } of shuffle(lessons)) {
      const found = evidence.flatMap((place) => all[place] ?? []);
      const share = 1 / Math.sqrt(found.length || 1);
      const scores = general.weights.map((weight, kind) =>
        Math.exp(found.reduce((sum, { weights }) => sum + share * (weights[kind] ?? 0), weight)),
      );
      const total = scores.reduce((sum, score) => sum + score, 0);
      for (const [kind, score] of scores.entries()) {
        const error = score / total - Number(kind === right);
        general.move(kind, error);
        for (const { weights, move } of found) {
          const slope = error * share + FORGETTING * (weights[kind] ?? 0);
          if (Math.abs(slope) > NEGLIGIBLE) move(kind, slope);
        }
      }
    }
  }
  return { general: [...general.weights], weights: all.map(({ weights }) => [...weights]) };
}

function countAll(lists: string[][]) {
  const counts = new Map<string, number>();
  for (const name of lists.flat()) counts.set(name, (counts.get(name) ?? 0) + 1);
  return counts;
}

/** What `judge` needs: see there. */
export function learn(sentences: Sentence[]) {
  const read = sentences.map(({ text, kind }) => ({ clauses: readUtterance(text).clauses, kind }));
  const kinds = ["talk", ...new Set(sentences.map(({ kind }) => kind).toSorted())].filter(
    (kind, place) => place === 0 || kind !== "talk",
  );

  const uses = countAll(
    read.map(({ clauses, kind }) => (kind === "talk" ? [] : [...new Set(wordsOf(clauses))])),
  );
  const isFamiliar = (word: string, uninvolved = 0) => (uses.get(word) ?? 0) - uninvolved >= FEWEST;
  // A sentence must not know its words from itself.
  const found = read.map(({ clauses, kind }) =>
    evidenceOf(clauses, (word) => isFamiliar(word, kind === "talk" ? 0 : 1)),
  );

  const evidence = [...countAll(found)].filter(([, count]) => count >= FEWEST).map(([name]) => name);
  const places = new Map(evidence.map((name, place) => [name, place]));
  const lessons = found.map((names, index) => ({
    evidence: names.flatMap((name) => places.get(name) ?? []),
    kind: kinds.indexOf(read[index]?.kind ?? ""),
  }));

  const { general, weights } = practise(lessons, evidence.length, kinds.length);
  return {
    kinds,
    general: general.map((weight) => Math.round(weight * 1000) / 1000),
    familiar: [...uses.keys()].filter((word) => isFamiliar(word)).join(" "),
    evidence: evidence.map((name, place) => `${name}\t${writeWeights(weights[place] ?? [])}`).join("\n"),
  };
}
