import { figuresIn } from "../../_shared/catalogues/figures/figures.ts";
import { isSum } from "../../_shared/catalogues/figures/sums.ts";
import type { Utterance } from "./utterance.ts";

/** What stands before a number that is named only to be passed over: "not 21150001234 but", "从 21150001234 换成". */
const PASSED_OVER = new RegExp(
  "(n't|\\b(not(?! forget)|never|no longer|instead of|rather than|except)) [^\\d,.;]{0,25}$|\\bfrom $" +
    "|(?<![能可要买買卖賣给給想是用])(不[是要买買卖賣给給想再让讓]|别|別|除了)[^\\d,，。；]{0,8}$|[从從] ?$",
  "i",
);

/** The numbers that a text names: not a sum of money that happens to be as long. */
function namedIn(said: string) {
  const sums = figuresIn(said).filter(isSum);
  return Array.from(said.matchAll(/(?<!\d)\d{5,11}(?!\d)/g), ({ 0: digits, index }) =>
    sums.some(({ start, end }) => start <= index && index < end)
      ? []
      : { digits, isPassedOver: PASSED_OVER.test(said.slice(Math.max(0, index - 50), index)) },
  ).flat();
}

/** The numbers that a text names, in their order, but those last that it passes over. */
export function numbersIn({ said, correction }: Utterance): string[] {
  const named = namedIn(said).toSorted((a, b) => Number(a.isPassedOver) - Number(b.isPassedOver));
  const numbers = named.map(({ digits }) => digits);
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
