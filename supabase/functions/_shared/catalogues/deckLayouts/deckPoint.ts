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

/** How much room a text takes, in Latin letters. A Chinese character takes that of two. */
export const lettersIn = (text: string) => text.replace(/[\u2e80-\uffef]/g, "--").length;

const CURRENCY = /^(?:\p{Sc}|[A-Z]{3}|[A-Z]{1,2}\$)$/u;
const PRICE_UNIT = /^(\p{Sc})( .+|\/.+)$/u;

/** "$1,200", "35%", "12 km", "12万元" or "$12.50 per user". */
export function figureOf({ value = "", unit = "" }: DeckPoint): string {
  if (!value || !unit || value.includes(unit)) return value;
  const [, sign, rest] = PRICE_UNIT.exec(unit) ?? [];
  if (sign) return figureOf({ value, unit: sign }) + rest;
  if (CURRENCY.test(unit)) return unit.length === 1 ? unit + value : `${unit} ${value}`;
  return /^[%‰°×\p{Script=Han}]/u.test(unit) ? value + unit : `${value} ${unit}`;
}

/** The longest that is set large in one piece. */
const LONGEST_FIGURE = 10;
const NUMERAL = String.raw`\p{Nd}+(?:[.,:'’\s]\p{Nd}+)*`;
const RANGE = String.raw`(?:\s?(?:[-–—/×~～至到]|to|of|bis|von)\s?${NUMERAL})*`;
const SIGNS = String.raw`(?:[kKMB]\b|[万亿千百元]+)?(?:\s?[\p{Sc}%‰°×])?`;
const AMOUNT = new RegExp(`^(\\P{Nd}{0,8}${NUMERAL}${RANGE}${SIGNS})(?![.,:'’\\s]?\\p{Nd})\\s*(.*)$`, "su");

/**
 * Parts "$12.50 per user and month" after the amount, so that a long unit does not make the figures small. Those of one
 * slide are parted alike: all, or none.
 */
export function partFigures(figures: string[]): { figure: string; unit: string }[] {
  const isLong = (whole: string) => lettersIn(whole) > LONGEST_FIGURE;
  const areParted = figures.some(isLong);
  return figures.map((whole) => {
    const [, figure, unit = ""] = (areParted && AMOUNT.exec(whole)) || [];
    if (figure) return { figure, unit };
    return isLong(whole) ? { figure: "", unit: whole } : { figure: whole, unit: "" };
  });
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
