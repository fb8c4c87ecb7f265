import { firstCharacters } from "@/platform/text/firstCharacters";
import { nonBlankPoints, type SlideSpec } from "./slideSpec";

// How the layouts read figures, labels and bars out of a slide's bullet points.

export type Figure = { figure: string; caption: string };

/** Any but a year. */
const FIGURE =
  /(?<![\w.,])(?!(?:19|20)\d\d(?![\d,.]))[$€£¥￥]?\d(?:[\d,.]*\d)?(?:\s*[%×倍亿万]|\s?[xkmb](?![a-z]))?\+?/i;
const SEPARATORS_AT_THE_ENDS = /^[\s:：\-—]+|[\s:：\-—]+$/g;

/** A figure out of the middle of a sentence leaves it whole, as it would not make sense without. */
function figureIn(sentence: string): Figure | null {
  const match = FIGURE.exec(sentence);
  if (!match) return null;
  const [figure] = match;
  const around = [sentence.slice(0, match.index), sentence.slice(match.index + figure.length)];
  const rest = around.map((part) => part.replace(SEPARATORS_AT_THE_ENDS, ""));
  return { figure, caption: rest.every(Boolean) ? sentence : rest.join("") };
}

/** The figure that the first point begins with, or else holds. A point without one is itself the figure. */
export function leadingFigure(spec: SlideSpec): Figure {
  const source = nonBlankPoints(spec)[0] ?? spec.narrative;
  const [, figure, caption = ""] = /^(\d[\d.,%+\-x×倍亿万千百]*)\s*(.*)/s.exec(source) ?? [];
  return figure ? { figure, caption } : (figureIn(source) ?? { figure: source, caption: "" });
}

/** The figure that stands anywhere in the first point, or else in the title. */
export function embeddedFigure({ bullet_points: [point = ""], title }: SlideSpec): Figure {
  const found = figureIn(point || title);
  if (!found) return { figure: point, caption: title };
  return point ? found : { figure: found.figure, caption: title };
}

/** "Plan: define the scope" as a label and its description. A hyphen or a time of day parts nothing. */
export function labelled(point: string, unlabelled: string) {
  const [, label = point, description = ""] = /^(.*?)(?:[：—]|:(?!\d)|\s-\s)(.*)$/s.exec(point) ?? [];
  return { label: label.trim() || unlabelled, description: description.trim() };
}

/** "Q1 2027: Launch": a milestone's label stands before the colon, or else is its first word. */
export function milestone(point: string) {
  const [, label = point, description = ""] =
    /^([^:：]{1,16})[:：](.*)/s.exec(point) ?? /^([^\s:：\-—]+)[\s:：\-—]+(.*)/s.exec(point) ?? [];
  return { label: label.trim(), description: description.trim() };
}

const MULTIPLES = new Map([
  ["k", 1e3],
  ["m", 1e6],
  ["b", 1e9],
  ["万", 1e4],
  ["亿", 1e8],
]);
const LONGEST_BAR_LABEL = 24;

const SAMPLE_BARS = Object.entries({ A: 25, B: 48, C: 72, D: 90 }).map(([label, value]) => ({
  label,
  value,
  amount: String(value),
}));

/** One bar for each point such as "Revenue: $1,200". Null without two of them. */
export function barsOf(spec: SlideSpec) {
  const bars = nonBlankPoints(spec)
    .slice(0, 6)
    .flatMap((point) => {
      const [, label, amount = "", digits = "", unit = ""] =
        /^(.+?)[\s:：\-—]+([$€£¥￥]?(\d[\d,]*(?:\.\d+)?)\s?([%\p{Sc}\p{L}]{0,3}))$/u.exec(point.trim()) ?? [];
      if (!label) return [];
      const value = Number(digits.replaceAll(",", "")) * (MULTIPLES.get(unit.toLowerCase()) ?? 1);
      return { label: firstCharacters(label.trim(), LONGEST_BAR_LABEL), value, amount };
    });
  return bars.length >= 2 ? bars : null;
}

export const chartBars = (spec: SlideSpec) => barsOf(spec) ?? SAMPLE_BARS;
