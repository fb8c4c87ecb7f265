import { type Figure, figuresIn, RANGE } from "./figures.ts";
import { mayBeMoment } from "./moments.ts";
import { AFTER_SUM, CHANGES_BY } from "./money.ts";

/** A figure that was read; "" if the text names one that cannot be read, or several; undefined if it names none. */
export type Reading = number | "" | undefined;

const onlyOne = (values: (number | undefined)[]): Reading => {
  const [first, ...others] = new Set(values);
  return values.length > 0 && (first === undefined || others.length > 0) ? "" : first;
};

/** What a sum is worth in dollars, to the cent. Without a currency, it is in dollars, like the app's own prices. */
export function inDollars({ kind, value }: Figure, quonPerUsd: number): number | undefined {
  if (value === undefined) return undefined;
  return Math.round((100 * value) / (kind === "quon" ? quonPerUsd : 1)) / 100;
}

export const isSum = ({ kind }: Figure) => kind === "usd" || kind === "quon" || kind === "price";

/** Before digits that a Zumi number has: "the one that ends in 88". */
const DIGITS_OF =
  /(?:\b(?:end|start|begin|contain|ha[sv]|with|like|in)\w* (?:with |in )?|[尾头带含有号是为])$/i;
/** Smaller numbers count something. */
const LEAST_BARE_PRICE = 20;

/** The price that a text about one names, in dollars. Without a sum, it is a number that nothing else explains. */
export function priceIn(text: string, quonPerUsd: number): Reading {
  const figures = figuresIn(text);
  const sums = figures.filter(isSum);
  const bare = figures.filter(
    ({ kind, value = 0, start, end }) =>
      kind === "bare" &&
      value >= LEAST_BARE_PRICE &&
      !DIGITS_OF.test(text.slice(0, start)) &&
      !CHANGES_BY.test(text.slice(0, start)) &&
      !mayBeMoment(text.slice(Math.max(0, start - 40), start), value, text.slice(end)) &&
      AFTER_SUM.test(text.slice(end)),
  );
  return onlyOne((sums.length > 0 ? sums : bare).map((sum) => inDollars(sum, quonPerUsd)));
}

/** The length of time that a text names, in seconds. */
export const spanIn = (text: string): Reading =>
  onlyOne(
    figuresIn(text)
      .filter(({ kind }) => kind === "seconds")
      .map(({ value }) => value),
  );

const SIDES = {
  most: {
    before:
      /(?:under|below|up to|at most|(?:less|cheaper|lower|no more|not more) than|within|max(?:imum)?(?: of)?|budget(?: is| of)?|低于|不[超高][过于]|最[多高]|少于|预算)[是为: ]*$/i,
    after: /^ ?(?:以[下内]|之?内|or (?:less|under|below|cheaper)|max\b|tops\b)/i,
  },
  least: {
    before:
      /(?:over|above|(?:more|higher) than|at least|min(?:imum)?(?: of)?|高于|超过|最[少低]|至少)[是为: ]*$/i,
    after: /^ ?(?:以上|起|or (?:more|above|over|up))/i,
  },
};

/** The limits that a text sets to a price, in dollars: "under $2k", "between 100 and 500". */
export function priceLimitsIn(text: string, quonPerUsd: number): { least?: number; most?: number } {
  const sums = figuresIn(text).filter(isSum);
  const [first, second] = sums;
  const isRange = first && second && RANGE.test(text.slice(first.end, second.start));
  const limit = ({ before, after }: (typeof SIDES)["most"], end: Figure | undefined) => {
    const limiting = ({ start, end }: Figure) =>
      before.test(text.slice(0, start)) || after.test(text.slice(end));
    const sum = isRange ? end : sums.find(limiting);
    return sum && inDollars(sum, quonPerUsd);
  };
  return { least: limit(SIDES.least, first), most: limit(SIDES.most, second) };
}
