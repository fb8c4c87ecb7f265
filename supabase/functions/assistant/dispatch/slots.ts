import { figuresIn, inPlainSigns } from "../../_shared/catalogues/figures/figures.ts";
import { readNumeral } from "../../_shared/catalogues/figures/numerals.ts";
import {
  inDollars,
  priceIn,
  priceLimitsIn,
  type Reading,
  spanIn,
} from "../../_shared/catalogues/figures/sums.ts";
import { inCommonWords } from "./spelling.ts";
import type { Utterance } from "./utterance.ts";
import { mentions } from "./words.ts";

export type SlotValue = string | number;

/** The whole text, and the clause of it that asks. */
export type Request = Utterance & { clause: string };

/** A detail of a request: how the rules find it, and which of a model's proposals are believed. */
export interface Slot {
  /** Tells the model what to give. */
  form: string;
  find(request: Request): SlotValue | undefined;
  /** The proposal, if the user's words bear it out. */
  verify(proposal: SlotValue, utterance: Utterance): SlotValue | undefined;
}

/** Gives the first group that the pattern captures. */
function capturing(pattern: string) {
  const expression = new RegExp(pattern, "iu");
  return (words: string) => expression.exec(words)?.slice(1).find(Boolean);
}

export function digits(pattern: string): Slot {
  const capture = capturing(pattern);
  return {
    form: "digits",
    find: ({ words }) => capture(words),
    verify: (proposal, { said }) => said.match(/\d+/g)?.find((run) => run === String(proposal)),
  };
}

/** Of what it is now. */
const HALF = /^(?:half|一?半)$/;

/** A number that is no sum, in digits or words. The pattern's groups are numerals. */
export function amount(pattern: string): Slot {
  const capture = capturing(pattern);
  return {
    form: "a number",
    find({ words }) {
      const numeral = capture(inPlainSigns(words));
      return numeral && !HALF.test(numeral) ? readNumeral(numeral) : undefined;
    },
    verify: (proposal, { said }) =>
      figuresIn(said).find(({ kind, value }) => kind !== "seconds" && value === Number(proposal))?.value,
  };
}

const quonOf = ({ speaker }: Utterance) => speaker.quonPerUsd;

/** The model's sum, if a figure in the text is worth as much or reads alike; else what the text itself says. */
function verifySum(proposal: SlotValue, utterance: Utterance): Reading {
  const sums = figuresIn(utterance.said).filter(({ kind }) => kind !== "seconds" && kind !== "moment");
  const quonPerUsd = quonOf(utterance);
  const meant = sums.find(
    (sum) => sum.value === Number(proposal) || inDollars(sum, quonPerUsd) === Number(proposal),
  );
  return meant ? inDollars(meant, quonPerUsd) : priceIn(utterance.said, quonPerUsd);
}

/** The price that is named, for a card that knows only dollars. */
export const price: Slot = {
  form: "a number",
  find: (request) => priceIn(request.said, quonOf(request)),
  verify: verifySum,
};

export const priceLimit = (side: "least" | "most"): Slot => ({
  form: "a number",
  find: (request) => priceLimitsIn(request.said, quonOf(request))[side],
  verify: verifySum,
});

const DAY = 86_400;
const wholeDays = (seconds: Reading) => seconds && Math.max(Math.round(seconds / DAY), 1);

export const days: Slot = {
  form: "a number",
  find: ({ said }) => wholeDays(spanIn(said)),
  // Months differ in length, so the text's own reading holds.
  verify: (_, { said }) => wholeDays(spanIn(said)) ?? "",
};

export function text(pattern: string): Slot {
  const capture = capturing(pattern);
  return {
    form: "the user's own words",
    find: ({ words }) => capture(words)?.replace(/^["“「《]|["”」》]$/g, ""),
    verify(proposal, { words }) {
      const quoted = inCommonWords(String(proposal));
      return quoted && words.includes(quoted) ? quoted : undefined;
    },
  };
}

/** One of some values, each with the words that mean it. They may stand in another clause than the request. */
export function choice(options: Record<string, string>): Slot {
  const tests = Object.entries(options).map(([value, words]) => ({ value, isMeant: mentions(words) }));
  const meantBy = (words: string) => tests.find(({ isMeant }) => isMeant(words))?.value;
  return {
    form: Object.keys(options).join("|"),
    find: ({ clause, clauses }) => meantBy(clause) ?? meantBy(clauses.map(({ words }) => words).join("\n")),
    verify: (proposal) => tests.find(({ value }) => value === proposal)?.value,
  };
}
