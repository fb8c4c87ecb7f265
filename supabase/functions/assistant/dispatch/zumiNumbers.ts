import type { Utterance } from "./utterance.ts";

/** Not an amount of money that happens to be as long. */
export const ZUMI_NUMBER = "(?<![\\d$.])\\d{5,11}(?!\\d| ?(?:usd|dollars?|quon|美[元金]))";

/** The numbers that a text names, in their order. */
export const numbersIn = ({ said }: Utterance): string[] => said.match(new RegExp(ZUMI_NUMBER, "gi")) ?? [];

/** The number that is named, or else the only one that the user could mean. */
export const numberMeant = (utterance: Utterance, own: string[]) =>
  numbersIn(utterance)[0] ?? (own.length === 1 ? own[0] : undefined);

/** Of the user and another person, whose number is whose. */
export function numbersOfTwo(utterance: Utterance): { own?: string; other?: string } {
  const { owned, listed } = utterance.speaker;
  const named = numbersIn(utterance);
  const isOwn = (number: string) => owned.includes(number) || listed.includes(number);
  return {
    own: named.find(isOwn) ?? (owned.length === 1 ? owned[0] : undefined),
    other: named.find((number) => !isOwn(number)),
  };
}
