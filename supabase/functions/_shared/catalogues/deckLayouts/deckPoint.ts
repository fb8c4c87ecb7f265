/** One point of a slide. The outline names its parts, so that no layout has to guess them. */
export interface DeckPoint {
  /** On a timeline: "January 2027". */
  date?: string;
  /** What the point is about, or what was measured. */
  label?: string;
  /** "1,200", and beside it "$", "%" or "km". */
  value?: string;
  unit?: string;
  text?: string;
}

const CURRENCY = /^(?:\p{Sc}|[A-Z]{2,3}\$?)$/u;

/** "$1,200", "35%", "12 km" or "12万元". */
export function figureOf({ value = "", unit = "" }: DeckPoint): string {
  if (!value || !unit || value.includes(unit)) return value;
  if (CURRENCY.test(unit)) return unit.length === 1 ? unit + value : `${unit} ${value}`;
  return /^[%‰°×\p{Script=Han}]/u.test(unit) ? value + unit : `${value} ${unit}`;
}

/** A label and what is said of it, as one line. A question needs no colon. */
export function joinLabel(label: string, rest: string): string {
  if (!label || !rest) return label + rest;
  if (/[?？!！。]$/.test(label)) return `${label} ${rest}`;
  return label + (/\p{Script=Han}/u.test(label + rest) ? "：" : ": ") + rest;
}

export function pointLine(point: DeckPoint): string {
  const { date = "", label = "", text = "" } = point;
  return joinLabel(date, joinLabel(label, [figureOf(point), text].filter(Boolean).join(" ")));
}

/** A slide's points as plain lines. A comparison has its two sides for points. */
export function linesOf(
  points: DeckPoint[],
  { left_points = [], right_points = [] }: { left_points?: string[]; right_points?: string[] },
): string[] {
  if (points.length > 0) return points.map(pointLine);
  const longer = left_points.length > right_points.length ? left_points : right_points;
  return longer.map((_, index) => [left_points[index], right_points[index]].filter(Boolean).join(" → "));
}
