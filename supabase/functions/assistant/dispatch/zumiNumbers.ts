import { figuresIn } from "../../_shared/catalogues/figures/figures.ts";
import { isSum } from "../../_shared/catalogues/figures/sums.ts";
import type { Utterance } from "./utterance.ts";

/** Stands right before a number that is named only to be passed over, "not 21150001234 but", or right behind it. */
const PASSED_OVER_BEFORE =
  /\b(?:not|except|(?<!(?:n't|not) (?:\w+ ){0,3})keep|forget|skip|replace|from|(?:instead of|rather than)(?: \w+ing)?)(?: (?:to|for|my|the|heir|(?:zumi )?number)){0,3} $|(?<![能可要买卖给想是用])(?:不[是买卖给让]|(?<![特分级类告区])别(?!人|的)|除了|留着|保留)[^\d,，。；]{0,8}$|从 ?$/i;
const PASSED_OVER_BEHIND = /^ ?(?:换成|换为|改成|改为|不[能许准可]|can(?:'t| ?not)\b)/i;
/** "I don't use 21150001234 any more, sell it": what one refuses to keep is meant all the same. */
const REFERS_BACK = /\bit\b|它|[卖售挂](?!.*[另别其个的号])/i;

/** The roles that a number can have in a text. Whoever looks for one prefers the first. */
const ROLES = ["asked for", "told of", "refused", "passed over"] as const;
type Role = (typeof ROLES)[number];

/** The numbers that a text names: not a sum of money that happens to be as long. */
function mentionsIn({ said, clauses }: Utterance) {
  const sums = figuresIn(said).filter(isSum);
  const onlyRefuses = clauses.every(({ manner }) => manner === "refusal");
  const roleOf = (digits: string, start: number): Role => {
    const isPassedOver =
      PASSED_OVER_BEFORE.test(said.slice(Math.max(0, start - 50), start)) ||
      PASSED_OVER_BEHIND.test(said.slice(start + digits.length));
    if (isPassedOver) return "passed over";
    const manners = clauses.flatMap(({ words, manner }) => (words.includes(digits) ? manner : []));
    if (manners.some((manner) => manner !== "telling" && manner !== "refusal")) return "asked for";
    return manners.includes("refusal") && !onlyRefuses ? "refused" : "told of";
  };
  return Array.from(said.matchAll(/(?<!\d)\d{5,11}(?!\d)/g), ({ 0: digits, index }) =>
    sums.some(({ start, end }) => start <= index && index < end)
      ? []
      : { digits, role: roleOf(digits, index) },
  )
    .flat()
    .toSorted((a, b) => ROLES.indexOf(a.role) - ROLES.indexOf(b.role));
}

/** Those that have one of the roles. What corrects a text comes first. */
const numbersWith = (roles: readonly Role[], utterance: Utterance): string[] => [
  ...(utterance.correction ? numbersWith(roles, utterance.correction) : []),
  ...mentionsIn(utterance).flatMap(({ digits, role }) => (roles.includes(role) ? digits : [])),
];

/** All that are named. */
export const numbersIn = (utterance: Utterance) => numbersWith(ROLES, utterance);

/** Those with which something is to be done. */
export function numbersMeant(utterance: Utterance): string[] {
  const refersBack = utterance.clauses.some(
    ({ words, manner }) => manner !== "telling" && manner !== "refusal" && REFERS_BACK.test(words),
  );
  return numbersWith(refersBack ? ["asked for", "told of", "refused"] : ["asked for", "told of"], utterance);
}

/** The only one that "my number" can mean, in a text that names none. */
export const onlyOne = (own: string[], utterance: Utterance) =>
  own.length === 1 && numbersIn(utterance).length === 0 ? own[0] : undefined;

/** Of the user and another person, whose number is whose. */
export function numbersOfTwo(utterance: Utterance): { own?: string; other?: string } {
  const { owned, listed } = utterance.speaker;
  const isOwn = (number: string) => owned.includes(number) || listed.includes(number);
  return {
    own:
      numbersWith(["asked for", "told of", "refused"], utterance).find(isOwn) ??
      (owned.length === 1 && !numbersIn(utterance).some(isOwn) ? owned[0] : undefined),
    other: numbersWith(["asked for", "told of"], utterance).find((number) => !isOwn(number)),
  };
}
