// The weights of one piece of evidence as a short text: for each kind that it speaks for or against, a sign for the
// kind and one for the weight, in steps that are coarse enough for one sign.

const FIRST_KIND = 48;
const NO_WEIGHT = 80;
const STEP = 0.2;
/** Smaller weights change nothing. */
const LEAST = 0.4;
const MOST = 6;

export type Weight = { kind: number; weight: number };

/** What recognition has learned from its sentences. */
export interface Learned {
  /** Talk comes first. */
  kinds: string[];
  /** What speaks for each kind before a word is read. */
  general: number[];
  /** The words that requests use, with blanks between them. */
  familiar: string;
  /** One piece of evidence to a line: its name, a tab and its weights. */
  evidence: string;
}

export const writeWeights = (weights: number[]) =>
  weights
    .map((weight, kind) => {
      const steps = Math.round(Math.max(-MOST, Math.min(weight, MOST)) / STEP);
      return Math.abs(weight) < LEAST ? "" : String.fromCharCode(FIRST_KIND + kind, NO_WEIGHT + steps);
    })
    .join("");

export const readWeights = (text: string): Weight[] =>
  Array.from({ length: text.length / 2 }, (_, place) => ({
    kind: text.charCodeAt(2 * place) - FIRST_KIND,
    weight: STEP * (text.charCodeAt(2 * place + 1) - NO_WEIGHT),
  }));
