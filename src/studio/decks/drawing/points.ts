import * as z from "zod/mini";
import {
  type DeckPoint,
  figureOf,
} from "../../../../supabase/functions/_shared/catalogues/deckLayouts/deckPoint";
import type { SlideSpec } from "./slideSpec";

/** One point as the layouts draw it. What it lacks is empty. */
export interface Point {
  date: string;
  /** A name, or what was measured. */
  heading: string;
  figure: string;
  text: string;
}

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
  return { date: "", heading, figure: isFigure ? rest : "", text: isFigure ? "" : rest };
}

function asNamed({ date = "", label = "", text = "", ...figure }: DeckPoint): Point {
  if (!date && !label && !figure.value) return asSentence(text);
  return { date, heading: label, figure: figureOf(figure), text };
}

export function pointsOf({ metadata, bullet_points }: SlideSpec): Point[] {
  const { points } = named.parse(metadata);
  if (points.length > 0) return points.map(asNamed);
  return bullet_points.filter((point) => point.trim()).map(asSentence);
}

const MULTIPLES = new Map([
  ["k", 1e3],
  ["m", 1e6],
  ["b", 1e9],
  ["万", 1e4],
  ["亿", 1e8],
]);

/** The heights of the bars; null unless all points are numbers of one unit. */
export function barsOf(points: Point[]): number[] | null {
  const parsed = points.map(({ figure }) => {
    const [, before = "", digits = "", multiple = "", after = ""] =
      /^(\D*?)(\d[\d,]*(?:\.\d+)?)\s*([kmb](?![a-z])|[万亿])?(.*)$/isu.exec(figure) ?? [];
    const value = Number(digits.replaceAll(",", "") || Number.NaN);
    return { value: value * (MULTIPLES.get(multiple.toLowerCase()) ?? 1), unit: before + after.trim() };
  });
  const alike = parsed.every(({ value, unit }) => value >= 0 && unit === parsed[0]?.unit);
  return alike && parsed.length > 1 ? parsed.map(({ value }) => value) : null;
}
