import { type Figure, figuresIn } from "../_shared/catalogues/figures/figures.ts";
import { MONEY_TALK } from "./askingWords.ts";
import { namesMoney } from "./moneyWords.ts";
import { spellsNumber } from "./numberWords.ts";

/** With one of these, a sum stands for many, or for more. */
const MULTIPLES =
  /\b(?:each|every|apiece|per|an? (?:hour|day|night|week|month|year|head|person|piece)|hourly|daily|nightly|weekly|monthly|yearly|times|twice|double|triple|dozens?|over|above|more|least|from|plus)\b|[/×*+每]/i;

/** Most mails quote the one before with its writer's address, and end with a telephone number. */
const CONTACTS =
  /[^\s<>@]{1,64}@[\w.-]{1,255}|(?:\+(?=(?:[ ()./-]{0,2}\d){10})|(?:\b(?:tel|phone|mobile|cell|fax)|电话|手机)[ .:]{0,3})(?:[ ()./-]{0,2}\d){7,15}(?!\d)/gi;

const PLACES = /\b(?:room|floor|gate|platform|table|seat|flight) [a-z]{0,2}\d{1,4}\b/gi;

/** Letters of two alphabets in one word make it look like another. */
const DISGUISED =
  /\p{Script=Latin}[\p{Script=Cyrillic}\p{Script=Greek}]|[\p{Script=Cyrillic}\p{Script=Greek}]\p{Script=Latin}/u;

/** In the usual form of its letters, and without signs that show nothing. */
export const asSeen = (text: string) => text.normalize("NFKC").replace(/\p{Cf}/gu, "");

/** The text with blanks in place of some of its figures, which come in their order. */
function without(text: string, figures: Figure[]) {
  const starts = [...figures.map(({ start }) => start), text.length];
  const kept = figures.map(
    ({ start, end }, place) => " ".repeat(end - start) + text.slice(end, starts[place + 1]),
  );
  return text.slice(0, starts[0]) + kept.join("");
}

/**
 * Whether a text speaks of no money, or only of dollars that together stay within the cap. It has to be able to
 * tell: a figure, a currency or a number word that it cannot read counts as too much.
 */
export function staysWithin(capUsd: number, text: string) {
  const plain = asSeen(text).replace(CONTACTS, " ");
  const figures = figuresIn(plain);
  const sums = figures.filter(({ kind, value }) => kind === "usd" && value !== undefined);

  let rest = without(plain, sums);
  const cents = sums.reduce((sum, { value = 0 }) => sum + Math.round(value * 100), 0);
  if (cents > 0 ? cents > capUsd * 100 || MULTIPLES.test(rest) : MONEY_TALK.test(rest)) return false;

  rest = without(
    rest,
    figures.filter(({ kind }) => kind === "moment"),
  );
  if (cents === 0) rest = rest.replace(PLACES, " ");
  return !/[\p{N}\p{Sc}]/u.test(rest) && !DISGUISED.test(rest) && !namesMoney(rest) && !spellsNumber(rest);
}
