import { mentions } from "./words.ts";

export type SlotValue = string | number;

/** A detail of a request: how the rules find it, and which of a model's proposals are believed. */
export interface Slot {
  /** Tells the model what to give. */
  form: string;
  /** `words` is the whole text as it was typed, `clause` the part that asks. */
  find(request: { words: string; clause: string }): SlotValue | undefined;
  /** The proposal, if the user's words bear it out. */
  verify(proposal: SlotValue, words: string): SlotValue | undefined;
}

export const QUANTITY = "(?<!\\d)(?:\\d{1,3}(?:,\\d{3})+|\\d+)(?:\\.\\d+)?";

const toNumber = (quantity: string) => Number(quantity.replaceAll(",", ""));

/** Gives the first group that the pattern captures. */
function capturing(pattern: string) {
  const expression = new RegExp(pattern, "i");
  return ({ words }: { words: string }) => expression.exec(words)?.slice(1).find(Boolean);
}

export function digits(pattern: string): Slot {
  return {
    form: "digits",
    find: capturing(pattern),
    verify: (proposal, words) => words.match(/\d+/g)?.find((run) => run === String(proposal)),
  };
}

export function amount(pattern: string): Slot {
  const capture = capturing(pattern);
  return {
    form: "a number",
    find(request) {
      const quantity = capture(request);
      return quantity === undefined ? undefined : toNumber(quantity);
    },
    verify: (proposal, words) =>
      words
        .match(new RegExp(QUANTITY, "g"))
        ?.map(toNumber)
        .find((quantity) => quantity === Number(proposal)),
  };
}

export function text(pattern: string): Slot {
  const capture = capturing(pattern);
  return {
    form: "the user's own words",
    find: (request) => capture(request)?.replace(/^["“「《]|["”」》]$/g, ""),
    verify: (proposal, words) =>
      proposal && words.includes(String(proposal)) ? String(proposal) : undefined,
  };
}

/** One of some values, each with the words that mean it. */
export function choice(options: Record<string, string>): Slot {
  const tests = Object.entries(options).map(([value, words]) => ({ value, isMeant: mentions(words) }));
  return {
    form: Object.keys(options).join("|"),
    find: ({ clause }) => tests.find(({ isMeant }) => isMeant(clause))?.value,
    verify: (proposal) => tests.find(({ value }) => value === proposal)?.value,
  };
}

/** Dollars: marked as such, or too short to be a Zumi number and not a length of time. */
export const dollars = amount(
  `\\$(${QUANTITY})|(${QUANTITY}) ?(?:usd|dollars?|bucks|quon|美[元金]|[块刀元])|` +
    "(?<![\\d.,])(\\d{1,4}(?:,\\d{3})*(?:\\.\\d+)?)(?![\\d.]| ?(?:days?|weeks?|months?|years?|[天周个年]))",
);

/** Not an amount of money that happens to be as long. */
export const ZUMI_NUMBER = "(?<![\\d$.])(\\d{5,11})(?!\\d| ?(?:usd|dollars?|quon|美[元金]))";
