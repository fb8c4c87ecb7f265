import { figuresIn } from "../../_shared/catalogues/figures/figures.ts";
import { isSum } from "../../_shared/catalogues/figures/sums.ts";
import type { Utterance } from "./utterance.ts";

/** What stands before a number that is named only to be passed over: "not 21150001234 but", "从 21150001234 换成". */
const PASSED_OVER = new RegExp(
  "\\b(((do|does|should)n't|not)(?! (forget|know|sure))|never|no longer|instead of|rather than|except) [^\\d,.;]{0,25}$" +
    "|\\bfrom $|(?<![能可要买買卖賣给給想是用])(不[是要买買卖賣给給想再让讓]|别|別|除了)[^\\d,，。；]{0,8}$|[从從] ?$",
  "i",
);

/** The numbers that a text names, in their order: not a sum of money that happens to be as long. */
function namedIn({ said, correction }: Utterance): { digits: string; isPassedOver: boolean }[] {
  const sums = figuresIn(said).filter(isSum);
  const named = Array.from(said.matchAll(/(?<!\d)\d{5,11}(?!\d)/g), ({ 0: digits, index }) =>
    sums.some(({ start, end }) => start <= index && index < end)
      ? []
      : { digits, isPassedOver: PASSED_OVER.test(said.slice(Math.max(0, index - 50), index)) },
  ).flat();
  return correction ? [...namedIn(correction), ...named] : named;
}

/** Those with which something is to be done. */
export const numbersMeant = (utterance: Utterance) =>
  namedIn(utterance).flatMap(({ digits, isPassedOver }) => (isPassedOver ? [] : digits));

/** All that are named. */
export const numbersIn = (utterance: Utterance) => namedIn(utterance).map(({ digits }) => digits);

/** The number that is named, or else the only one that the user could mean. */
export const numberMeant = (utterance: Utterance, own: string[]) =>
  numbersMeant(utterance)[0] ?? (own.length === 1 ? own[0] : undefined);

/** Of the user and another person, whose number is whose. */
export function numbersOfTwo(utterance: Utterance): { own?: string; other?: string } {
  const { owned, listed } = utterance.speaker;
  const isOwn = (number: string) => owned.includes(number) || listed.includes(number);
  return {
    own: numbersIn(utterance).find(isOwn) ?? (owned.length === 1 ? owned[0] : undefined),
    other: numbersMeant(utterance).find((number) => !isOwn(number)),
  };
}
