import type { Clause } from "../clauses.ts";
import { evidenceOf } from "./evidence.ts";
import { LEARNED } from "./learned.js";
import { type Learned, readWeights, type Weight } from "./weights.ts";

export type Judgement = {
  /** The kind of request that the text is most like, and how sure that is. */
  kind: string;
  certainty: number;
  /** How sure it is that the text asks for nothing. */
  talk: number;
};

/**
 * Compares texts with the thousands of sentences in `scripts/learning/`: each piece of evidence speaks for and against
 * some kinds of request, the first of which is talk.
 */
function judgeBy({ kinds, general, familiar, evidence }: Learned) {
  const familiarWords = new Set(familiar.split(" "));
  const known = new Map(evidence.split("\n").map((line) => [line.slice(0, line.indexOf("\t")), line]));
  const weightsOf = (name: string): Weight[][] => {
    const line = known.get(name);
    return line === undefined ? [] : [readWeights(line.slice(name.length + 1))];
  };

  return (clauses: Clause[]): Judgement => {
    const found = evidenceOf(clauses, (word) => familiarWords.has(word)).flatMap(weightsOf);
    const sums = [...general];
    for (const { kind, weight } of found.flat())
      sums[kind] = (sums[kind] ?? 0) + weight / Math.sqrt(found.length);
    const scores = sums.map(Math.exp);
    const total = scores.reduce((sum, score) => sum + score, 0);
    const [talk = 0, ...requests] = scores.map((score) => score / total);
    const certainty = Math.max(...requests);
    return { kind: kinds[requests.indexOf(certainty) + 1] ?? "", certainty, talk };
  };
}

export const judge = judgeBy(LEARNED);
