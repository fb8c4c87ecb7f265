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

export const QUANTITY = "(?<!\\d)(?:\\d{1,3}(?:,\\d{3})+|\\d+)(?:\\.\\d+)?";

const toNumber = (quantity: string) => Number(quantity.replaceAll(",", ""));

/** Gives the first group that the pattern captures, and what follows it. */
function capturing(pattern: string) {
  const expression = new RegExp(pattern, "di");
  return ({ words }: Utterance) => {
    const group = expression.exec(words)?.indices?.slice(1).find(Boolean);
    return group && { found: words.slice(...group), rest: words.slice(group[1]) };
  };
}

export function digits(pattern: string): Slot {
  const capture = capturing(pattern);
  return {
    form: "digits",
    find: (request) => capture(request)?.found,
    verify: (proposal, { said }) => said.match(/\d+/g)?.find((run) => run === String(proposal)),
  };
}

export function amount(pattern: string): Slot {
  const capture = capturing(pattern);
  return {
    form: "a number",
    find(request) {
      const quantity = capture(request)?.found;
      return quantity === undefined ? undefined : toNumber(quantity);
    },
    verify: (proposal, { said }) =>
      said
        .match(new RegExp(QUANTITY, "g"))
        ?.map(toNumber)
        .find((quantity) => quantity === Number(proposal)),
  };
}

/** An amount of money for a card that knows only dollars. */
export function dollars(pattern: string): Slot {
  const capture = capturing(pattern);
  const convert = (quantity: number, rest: string, { speaker }: Utterance) =>
    /^ ?quon/i.test(rest) ? Math.round((100 * quantity) / speaker.quonPerUsd) / 100 : quantity;
  return {
    form: "a number",
    find(request) {
      const quantity = capture(request);
      return quantity && convert(toNumber(quantity.found), quantity.rest, request);
    },
    verify(proposal, utterance) {
      const quantity = [...utterance.said.matchAll(new RegExp(QUANTITY, "g"))].find(
        ([found]) => toNumber(found) === Number(proposal),
      );
      return (
        quantity &&
        convert(Number(proposal), utterance.said.slice(quantity.index + quantity[0].length), utterance)
      );
    },
  };
}

export function text(pattern: string): Slot {
  const capture = capturing(pattern);
  return {
    form: "the user's own words",
    find: (request) => capture(request)?.found.replace(/^["“「《]|["”」》]$/g, ""),
    verify: (proposal, { words }) =>
      proposal && words.includes(String(proposal)) ? String(proposal) : undefined,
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

/** Marked as money, or too short to be a Zumi number and not a length of time. */
export const price = dollars(
  `\\$(${QUANTITY})|(${QUANTITY})(?= ?(?:usd|dollars?|bucks|quon|美[元金]|[块刀元]))|` +
    "(?<![\\d.,])(\\d{1,4}(?:,\\d{3})*(?:\\.\\d+)?)(?![\\d.]| ?(?:days?|weeks?|months?|years?|[天周个年]))",
);
