import { firstCharacters } from "@/platform/text/firstCharacters";
import { nonBlankPoints, type SlideSpec } from "./slideSpec";

// How the layouts read figures, labels and bars out of a slide's bullet points.

export type Figure = { figure: string; caption: string };

/** The figure that the first point begins with; without one, its first few characters. */
export function leadingFigure(spec: SlideSpec, otherwiseFirst: number): Figure {
  const source = nonBlankPoints(spec)[0] ?? spec.narrative;
  const [, figure, caption = ""] = /^([\d.,%+\-x×倍亿万千百]+)\s*(.*)/s.exec(source) ?? [];
  if (figure) return { figure, caption };
  const start = firstCharacters(source, otherwiseFirst);
  return { figure: start, caption: source.slice(start.length) };
}

/** The figure that stands anywhere in the first point, or else in the title. */
export function embeddedFigure({ bullet_points: [point = ""], title }: SlideSpec): Figure {
  const figure = /[$￥]?\d[\d,.]*\s*[%xX×倍亿万kKmMbB]?\+?/.exec(point || title)?.[0];
  if (!figure) return { figure: firstCharacters(point, 6), caption: title };
  return { figure, caption: point ? point.replace(figure, "").trim() : title };
}

/** "Plan: define the scope" as a label and its description. */
export function labelled(point: string, unlabelled: string) {
  const [label = "", ...rest] = point.split(/[:：\-—]/);
  return { label: label.trim() || unlabelled, description: rest.join(":").trim() };
}

/** "Q1 Launch": a milestone's label is its first word. */
export function milestone(point: string) {
  const [, label = point, description = ""] = /^([^\s:：\-—]+)[\s:：\-—]+(.*)/s.exec(point) ?? [];
  return { label: label.trim(), description: description.trim() };
}

const SAMPLE_BARS = [
  { label: "A", value: 25 },
  { label: "B", value: 48 },
  { label: "C", value: 72 },
  { label: "D", value: 90 },
];

/** One bar for each point such as "Revenue: 120". */
export function chartBars(spec: SlideSpec) {
  const bars = nonBlankPoints(spec)
    .slice(0, 6)
    .flatMap((point) => {
      const [, label, digits] = /^(.+?)[\s:：\-—]+([\d.]+)/.exec(point) ?? [];
      const value = Number(digits);
      return label && Number.isFinite(value) ? { label: firstCharacters(label.trim(), 12), value } : [];
    });
  return bars.length >= 2 ? bars : SAMPLE_BARS;
}
