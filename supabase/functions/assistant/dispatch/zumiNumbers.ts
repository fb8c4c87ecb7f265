import { figuresIn } from "../../_shared/catalogues/figures/figures.ts";
import { isSum } from "../../_shared/catalogues/figures/sums.ts";
import type { Utterance } from "./utterance.ts";

/** The numbers that a text names, in their order: not a sum of money that happens to be as long. */
export function numbersIn({ said, correction }: Utterance): string[] {
  const sums = figuresIn(said).filter(isSum);
  const numbers = Array.from(said.matchAll(/(?<!\d)\d{5,11}(?!\d)/g), ({ 0: digits, index }) =>
    sums.some(({ start, end }) => start <= index && index < end) ? [] : digits,
  ).flat();
  return correction ? [...numbersIn(correction), ...numbers] : numbers;
}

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
