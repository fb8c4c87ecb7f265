import { pairsOf, toSimplified } from "../simplified.ts";
import { anyOf, MOMENT } from "./moments.ts";
import { type Money, moneyAround } from "./money.ts";
import { NUMERAL, readNumeral } from "./numerals.ts";
import { spanAfter } from "./spans.ts";

/** A number in a text, and what it counts: money, seconds, or nothing that is said. Dates and times are moments. */
export interface Figure {
  start: number;
  end: number;
  kind: Money | "seconds" | "moment" | "bare";
  /** None where the text leaves it open. */
  value?: number;
}

/** The numerals of cheques, each followed by its everyday form. Elsewhere they are parts of words: "队伍", "收拾". */
const ON_CHEQUES = pairsOf("壹一贰二叁三参三肆四伍五陆六柒七捌八玖九拾十佰百仟千");

/** In small letters, simplified characters and everyday numerals, with each sign in its place. */
export const inPlainSigns = (text: string) =>
  toSimplified(text)
    .replace(/[壹贰叁肆伍陆柒捌玖拾佰仟]|参(?=[拾十佰百仟千万])/g, (sign) => ON_CHEQUES.get(sign) ?? sign)
    .replace(/[A-Z]+/g, (letters) => letters.toLowerCase());

const hide = (words: string) => " ".repeat(words.length);

const COUNT = "[\\d一二三四五六七八九十]{1,3}";
/** Telephone numbers, and places in an order. */
const NAME = new RegExp(
  anyOf(
    `第${COUNT}`,
    "(?<=^|\\n)[^\\S\\n]*\\d{1,2}[.)、](?!\\d)",
    "(?:#|(?<![a-z])(?:no\\.?|(?<!my )number|option|item|step|page|chapter|level|tier)) ?\\d{1,3}(?!\\d)",
    "(?<![\\d$.,])\\+?\\d{8,}(?! ?(?:\\$|usd|dollars?|bucks?|quons?|美))|\\+\\d[\\d -]{7,}\\d",
  ),
  "gu",
);

const NUMERALS = new RegExp(NUMERAL, "g");
/** Between the two ends of a range, of which often only one has the currency. */
export const RANGE = /^ ?(?:[-–~～到至]|to|or|and|或者?) ?\$?$/;
/** Between the parts of one span: "1 year and 3 months". */
const JOINT = /^(?:,? and |,? |又)?$/;

function figureAt(text: string, start: number, numeral: string): Figure {
  const end = start + numeral.length;
  const rest = text.slice(end, end + 40);
  const value = readNumeral(numeral);
  const span = spanAfter(value ?? 0, rest);
  if (span) return { start, end: end + span.length, kind: "seconds", value: value && span.seconds };
  const money = moneyAround(text.slice(Math.max(0, start - 20), start), rest);
  // "Find a buyer for one of my numbers" names no price.
  if (!money || (money.money === "price" && (value ?? 0) < 20 && !/\d/.test(numeral)))
    return { start, end, kind: "bare", value };
  const sum = { start: start - money.lead, end: end + money.tail, kind: money.money };
  return money.isClear ? { ...sum, value } : sum;
}

/** The numbers of a text, but for those that name a thing. The text must be in its compatibility form (NFKC). */
export function figuresIn(text: string): Figure[] {
  const moments: Figure[] = [];
  const plain = inPlainSigns(text)
    .replace(MOMENT, (moment, start: number) => {
      moments.push({ start, end: start + moment.length, kind: "moment" });
      return hide(moment);
    })
    .replace(NAME, hide);
  const figures: Figure[] = [];
  for (const { 0: numeral, index } of plain.matchAll(NUMERALS)) {
    const last = figures.at(-1);
    if (last && index < last.end) continue;
    const figure = figureAt(plain, index, numeral);
    const between = plain.slice(last?.end, index);
    if (last?.kind === "seconds" && figure.kind === "seconds" && JOINT.test(between)) {
      last.end = figure.end;
      last.value = last.value && figure.value && last.value + figure.value;
      continue;
    }
    if (last && RANGE.test(between)) {
      if (last.kind === "bare") last.kind = figure.kind;
      else if (figure.kind === "bare" && between !== " and ") figure.kind = last.kind;
    }
    figures.push(figure);
  }
  return [...moments, ...figures].sort((a, b) => a.start - b.start);
}
