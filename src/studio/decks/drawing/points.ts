import * as z from "zod/mini";
import {
  type DeckPoint,
  figureOf,
  partFigures,
} from "../../../../supabase/functions/_shared/catalogues/deckLayouts/deckPoint";
import { inPlainSigns } from "../../../../supabase/functions/_shared/catalogues/figures/figures";
import { NUMERAL, readNumeral } from "../../../../supabase/functions/_shared/catalogues/figures/numerals";
import type { SlideSpec } from "./slideSpec";

/** One point as the layouts draw it. What it lacks is empty. */
export interface Point {
  date: string;
  /** A name, or what was measured. */
  heading: string;
  figure: string;
  /** What the figure counts, if that is too long to be set large beside it. */
  unit: string;
  text: string;
}

/** "$12.50 per user and month". */
export const wholeFigure = ({ figure, unit }: Pick<Point, "figure" | "unit">) =>
  figure && unit && !/^[/\p{Script=Han}]/u.test(unit) ? `${figure} ${unit}` : figure + unit;

const text = z.catch(z.string(), "");
const named = z.catch(
  z.object({
    points: z.array(z.object({ date: text, label: text, value: text, unit: text, text })),
  }),
  { points: [] },
);

const LABELLED = /^(.{1,40}?)(?:：|—+|:(?![\d/])|\s[-–]\s)\s*(.+)$/su;
const ONLY_FIGURE = /^\p{Sc}?\d[\d,.]*\s?[%\p{Sc}\p{L}]{0,3}$/u;

/** "Costs: falling" has a heading, and "Revenue: $1,200" a figure. No other part of a sentence is certain. */
function asSentence(sentence: string): Point {
  const [, heading = "", rest = sentence] = LABELLED.exec(sentence.trim()) ?? [];
  const isFigure = heading && ONLY_FIGURE.test(rest);
  return { date: "", heading, figure: isFigure ? rest : "", unit: "", text: isFigure ? "" : rest };
}

function asNamed(points: DeckPoint[]): Point[] {
  const figures = partFigures(points.map(figureOf));
  return points.map(({ date = "", label = "", value, text = "" }, index) => {
    if (!date && !label && !value) return asSentence(text);
    return { figure: "", unit: "", ...figures[index], date, heading: label, text };
  });
}

export function pointsOf({ metadata, bullet_points }: SlideSpec): Point[] {
  const { points } = named.parse(metadata);
  if (points.length > 0) return asNamed(points);
  return bullet_points.filter((point) => point.trim()).map(asSentence);
}

const FIRST_NUMERAL = new RegExp(NUMERAL);
/** Beside "1,4", nobody knows whether "1,250" is more. */
const DECIMAL_COMMA = /\b0,\d|\d,(?!\d{3}(?!\d))\d/;
const GROUPING_COMMA = /\b[1-9]\d{0,2},\d{3}(?!\d)/;
/** No bar shows a loss or a range. */
const BELOW_ZERO_OR_RANGE = /[-−–](?:\D?#|\d)/;

/** The heights of the bars; null unless all points are numbers of one unit that read in one way only. */
export function barsOf(points: Point[]): number[] | null {
  const figures = points.map((point) => inPlainSigns(wholeFigure(point)).replace(/\s/g, " "));
  if ([DECIMAL_COMMA, GROUPING_COMMA].every((comma) => figures.some((figure) => comma.test(figure))))
    return null;
  // "2 mil" are thousands in Spanish, and millions in English.
  const unitOf = (numeral: string) => (numeral.endsWith("mil") ? "#mil" : "#");
  const units = figures.map((figure) => figure.replace(FIRST_NUMERAL, unitOf).replace(/ /g, ""));
  if (units.some((unit) => BELOW_ZERO_OR_RANGE.test(unit))) return null;
  const bars = figures.flatMap((figure) => {
    const numeral = FIRST_NUMERAL.exec(figure);
    return (numeral && readNumeral(numeral[0])) ?? [];
  });
  const areAlike = bars.length === points.length && new Set(units).size === 1;
  return areAlike && points.length > 1 ? bars : null;
}
