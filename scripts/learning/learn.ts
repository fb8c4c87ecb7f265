import { evidenceOf, wordsOf } from "../../supabase/functions/assistant/dispatch/likeness/evidence.ts";
import { type Learned, writeWeights } from "../../supabase/functions/assistant/dispatch/likeness/weights.ts";
import { readUtterance } from "../../supabase/functions/assistant/dispatch/utterance.ts";
import type { Sentence } from "./sentences.ts";

const ROUNDS = 12;
/** The mean of the later rounds counts, so that no sentence has the last word. */
const COUNTED_ROUNDS = 6;
const PACE = 0.8;
/** Draws each weight back to nothing, unless the sentences hold it up. */
const FORGETTING = 1e-4;
const NEGLIGIBLE = 1e-4;
/** What fewer sentences have is chance. */
const FEWEST = 2;

type Lesson = { text: string; evidence: number[]; kind: number };

/** A sentence's place depends on nothing but itself and the round, so that a new one hardly moves the others. */
function shuffled(lessons: Lesson[], round: number) {
  const placeOf = (text: string) =>
    Array.from(text).reduce(
      (hash, sign) => Math.imul(hash ^ (sign.codePointAt(0) ?? 0), 0x9e3779b1) ^ (hash >>> 15),
      round,
    );
  return lessons
    .map((lesson) => ({ lesson, place: placeOf(lesson.text) }))
    .sort((a, b) => a.place - b.place)
    .map(({ lesson }) => lesson);
}

/**
 * A softmax regression, by gradient descent. Gives a row of weights, one for each kind, for every piece of evidence, and
 * before them what speaks for the kinds in general.
 */
function practise(lessons: Lesson[], evidenceCount: number, kinds: number): number[][] {
  const size = (evidenceCount + 1) * kinds;
  const weights = new Float64Array(size);
  const counted = new Float64Array(size);
  const moved = new Float64Array(size).fill(1e-3);
  /** The more a weight has been moved already, the smaller its next step. */
  function move(place: number, slope: number) {
    const sum = (moved[place] ?? 0) + slope * slope;
    moved[place] = sum;
    weights[place] = (weights[place] ?? 0) - (PACE * slope) / Math.sqrt(sum);
  }

  const scores = new Float64Array(kinds);
  for (let round = 1; round <= ROUNDS; round++) {
    for (const { evidence, kind: right } of shuffled(lessons, round)) {
      const share = 1 / Math.sqrt(evidence.length || 1);
      const rows = evidence.map((place) => (place + 1) * kinds);
      scores.fill(0);
      for (const row of rows)
        for (let kind = 0; kind < kinds; kind++)
          scores[kind] = (scores[kind] ?? 0) + share * (weights[row + kind] ?? 0);
      let total = 0;
      for (let kind = 0; kind < kinds; kind++)
        total += scores[kind] = Math.exp((weights[kind] ?? 0) + (scores[kind] ?? 0));

      const errorOf = (kind: number) => (scores[kind] ?? 0) / total - Number(kind === right);
      for (let kind = 0; kind < kinds; kind++) move(kind, errorOf(kind));
      for (const row of rows) {
        for (let kind = 0; kind < kinds; kind++) {
          const slope = errorOf(kind) * share + FORGETTING * (weights[row + kind] ?? 0);
          if (Math.abs(slope) > NEGLIGIBLE) move(row + kind, slope);
        }
      }
    }
    if (round > ROUNDS - COUNTED_ROUNDS)
      weights.forEach((weight, place) => {
        counted[place] = (counted[place] ?? 0) + weight / COUNTED_ROUNDS;
      });
  }
  return Array.from({ length: evidenceCount + 1 }, (_, row) => [
    ...counted.subarray(row * kinds, (row + 1) * kinds),
  ]);
}

function countAll(lists: string[][]) {
  const counts = new Map<string, number>();
  for (const name of lists.flat()) counts.set(name, (counts.get(name) ?? 0) + 1);
  return counts;
}

/** What `judge` needs: see there. */
export function learn(sentences: Sentence[]): Learned {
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
    text: sentences[index]?.text ?? "",
    evidence: names.flatMap((name) => places.get(name) ?? []),
    kind: kinds.indexOf(read[index]?.kind ?? ""),
  }));

  const [general = [], ...weights] = practise(lessons, evidence.length, kinds.length);
  return {
    kinds,
    general: general.map((weight) => Math.round(weight * 1000) / 1000),
    familiar: [...uses.keys()].filter((word) => isFamiliar(word)).join(" "),
    evidence: evidence.map((name, place) => `${name}\t${writeWeights(weights[place] ?? [])}`).join("\n"),
  };
}
