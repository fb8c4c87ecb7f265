import { containsCjk } from "./typography";

/** As wide as in the bold headline face. A Chinese character fills a square. */
function widthInEms(character: string) {
  if (/[\u2e80-\uffef]/.test(character)) return 1;
  if (/[\s.,:;'’|!ijl]/.test(character)) return 0.32;
  return /[MWmw%@]/.test(character) ? 0.95 : /[A-Z\d\p{Sc}+]/u.test(character) ? 0.7 : 0.59;
}

/** Of the Latin and of the Chinese face, in ems. */
const lineHeight = (paragraph: string) => (containsCjk(paragraph) ? 1.45 : 1.22);
/** Between paragraphs, in ems. */
export const PARAGRAPH_GAP = 0.5;
const SMALLEST = 8;
/** Smaller, the points of a slide cannot be read from the back of a room. In points, too. */
export const LEAST_POINT_SIZE = 14;

const CJK_OR_WORD = /[\u2e80-\uffef]|[^\s\u2e80-\uffef]+\s*/g;
/** What Office puts between a Chinese character and a Latin one, in ems. */
const SCRIPT_GAP = 0.25;

/** Only a web address and the like may be broken. */
const LONGEST_WORD = 30;
const TOO_MANY_LINES = 1000;

/** How many lines a paragraph takes; far too many when a word would be broken. */
function countLines(paragraph: string, room: number, spacing: number): number {
  let [lines, used, wasCjk] = [1, 0, false];
  for (const word of paragraph.match(CJK_OR_WORD) ?? []) {
    const isCjk = /^[\u2e80-\uffef]/.test(word);
    const width = [...word.trimEnd()].reduce((sum, character) => sum + widthInEms(character) + spacing, 0);
    const gap = used > 0 && isCjk !== wasCjk ? SCRIPT_GAP : 0;
    if (width > room && word.length <= LONGEST_WORD) return TOO_MANY_LINES;
    if (used + gap + width > room) [lines, used] = [lines + Math.ceil(width / room), 0];
    else used += gap;
    used += width + (word.endsWith(" ") ? widthInEms(" ") : 0);
    wasCjk = isCjk;
  }
  return lines;
}

/** Of a short text in one line, in inches. */
export const widthOf = (text: string, size: number) =>
  ([...text].reduce((sum, character) => sum + widthInEms(character), 2 * SCRIPT_GAP) * size) / 72;

/** In inches. `size` and `spacing`, which is that between characters, are in points. */
export function heightOf(paragraphs: string[], width: number, size: number, spacing = 0): number {
  const heights = paragraphs.map(
    (paragraph) => countLines(paragraph, (width * 72) / size, spacing / size) * lineHeight(paragraph),
  );
  const total = heights.reduce((sum, height) => sum + height, 0);
  return ((total + PARAGRAPH_GAP * (paragraphs.length - 1)) * size) / 72;
}

/**
 * The size at which the paragraphs fit their box, at most the given one. Office programs shrink a text only
 * once somebody edits it, and would show the slide with its texts over one another.
 */
export function fittingSize(
  paragraphs: string[],
  width: number,
  height: number,
  largest: number,
  spacing?: number,
): number {
  const oneLine = (size: number) => (lineHeight(paragraphs.join("")) * size) / 72;
  let size = largest;
  // A box may be lower than its only line, which then stands out a little.
  while (
    size > SMALLEST &&
    heightOf(paragraphs, width, size, spacing) > Math.max(height, oneLine(size)) + 0.01
  )
    size--;
  return size;
}
