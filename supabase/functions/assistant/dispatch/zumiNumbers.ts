import { figuresIn } from "../../_shared/catalogues/figures/figures.ts";
import { isSum } from "../../_shared/catalogues/figures/sums.ts";
import type { Utterance } from "./utterance.ts";

/** What stands before a number that is named only to be passed over: "not 21150001234 but", "从 21150001234 换成". */
const PASSED_OVER = new RegExp(
  "\\b(((do|does|should)n't|not)(?! (forget|know|sure))|never|no longer|keep|instead of|rather than|except) [^\\d,.;]{0,25}$" +
    "|\\bfrom $|(?<![能可要买買卖賣给給想是用])(不[是要买買卖賣给給想再让讓]|(?<!特)[别別]|除了|留着|保留)[^\\d,，。；]{0,8}$|[从從] ?$",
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

/** All that are named, in their order. */
export const numbersIn = ({ said, correction }: Utterance): string[] => [
  ...(correction ? numbersIn(correction) : []),
  ...namedIn(said).map(({ digits }) => digits),
];

/** Those with which something is to be done. One that is only told of comes last: "A is too expensive, buy B". */
export function numbersMeant({ said, clauses, correction }: Utterance): string[] {
  const asking = clauses.filter(({ manner }) => manner !== "telling" && manner !== "refusal");
  const isToldOf = (digits: string) => Number(!asking.some(({ words }) => words.includes(digits)));
  const meant = namedIn(said).flatMap(({ digits, isPassedOver }) => (isPassedOver ? [] : digits));
  return [
    ...(correction ? numbersMeant(correction) : []),
    ...meant.toSorted((a, b) => isToldOf(a) - isToldOf(b)),
  ];
}

/** The number that is named, or else the only one that the user could mean. */
export const numberMeant = (utterance: Utterance, own: string[]) =>
  numbersMeant(utterance)[0] ?? (own.length === 1 ? own[0] : undefined);

/** Of the user and another person, whose number is whose. */
export function numbersOfTwo(utterance: Utterance): { own?: string; other?: string } {
  const { owned, listed } = utterance.speaker;
  const isOwn = (number: string) => owned.includes(number) || listed.includes(number);
  const named = [...numbersMeant(utterance), ...numbersIn(utterance)];
  return {
    own: named.find(isOwn) ?? (owned.length === 1 ? owned[0] : undefined),
    other: numbersMeant(utterance).find((number) => !isOwn(number)),
  };
}
