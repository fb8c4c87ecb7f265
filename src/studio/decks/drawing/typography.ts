export const DECK_FONTS = {
  headline: "Inter",
  body: "Inter",
  headlineCJK: "PingFang SC",
  bodyCJK: "PingFang SC",
};

export const DECK_FONT_SIZES = { hero: 60, sectionTitle: 40, body: 16, caption: 12, small: 9 };

export const SQUARE_BULLET = "25A0";
export const ROUND_BULLET = "25CF";

export type Run = { text: string; color: string };

export const containsCjk = (text: string) => /[\u4e00-\u9fff]/.test(text);

export function pickDeckFont(text: string, headline: boolean): string {
  if (containsCjk(text)) return headline ? DECK_FONTS.headlineCJK : DECK_FONTS.bodyCJK;
  return headline ? DECK_FONTS.headline : DECK_FONTS.body;
}

/** Chinese characters are wide, so a title of so many is set smaller. */
export const isLongCjk = (text: string, length: number) => containsCjk(text) && text.length >= length;

const CJK_SEPARATORS = ["：", "·", "｜", "—", "，"];

function halvesOf(title: string): string[] {
  if (containsCjk(title)) {
    const at = CJK_SEPARATORS.map((mark) => title.indexOf(mark)).find(
      (at) => at > 0 && at < title.length - 1,
    );
    return at ? [title.slice(0, at + 1), title.slice(at + 1)] : [title];
  }
  const words = title.split(/\s+/);
  if (words.length === 1) return words;
  const half = Math.ceil(words.length / 2);
  return [`${words.slice(0, half).join(" ")} `, words.slice(half).join(" ")];
}

/** A title in two colours: parted at its punctuation in Chinese, else in the middle. */
export function splitTitleColors(title: string, first: string, second: string): Run[] {
  return halvesOf(title.trim()).map((text, index) => ({ text, color: index === 0 ? first : second }));
}

/** "01" for the first of a row of cards. */
export const ordinal = (index: number) => String(index + 1).padStart(2, "0");

/** Wide enough for the headline face. A Chinese character fills a square. */
function widthInEms(character: string) {
  if (/[\u2e80-\uffef]/.test(character)) return 1;
  return /[A-Z%@mwMW]/.test(character) ? 0.72 : /[\s.,:;'’|!ijl]/.test(character) ? 0.3 : 0.59;
}

const LINE_HEIGHT = 1.2;
/** A line may stand out a little before a text is set smaller. */
const TOLERANCE = 1.15;
const SMALLEST = 10;

interface Setting {
  size: number;
  /** Between characters, and after each paragraph. */
  spacing?: number;
  gap?: number;
}

/** How many lines a paragraph takes; null when a single word is too wide. */
function countLines(paragraph: string, room: number, spacing: number): number | null {
  let [lines, used] = [1, 0];
  for (const word of paragraph.match(/[\u2e80-\uffef]|[^\s\u2e80-\uffef]+\s*/g) ?? []) {
    const width = [...word.trimEnd()].reduce((sum, character) => sum + widthInEms(character) + spacing, 0);
    if (width > room) return null;
    if (used + width > room) [lines, used] = [lines + 1, 0];
    used += width + (word.endsWith(" ") ? widthInEms(" ") : 0);
  }
  return lines;
}

/**
 * The size at which the paragraphs fit their box, at most the given one. Office programs shrink a text only
 * once somebody edits it, and would show the slide with its texts over one another.
 */
export function fittingSize(paragraphs: string[], width: number, height: number, setting: Setting): number {
  const { spacing = 0, gap = 0 } = setting;
  let { size } = setting;
  for (; size > SMALLEST; size--) {
    const lines = paragraphs.map((paragraph) => countLines(paragraph, (width * 72) / size, spacing / size));
    if (lines.includes(null)) continue;
    const total = lines.reduce<number>((sum, count) => sum + (count ?? 0), 0);
    const needed = total * LINE_HEIGHT * size + gap * (paragraphs.length - 1);
    if (total <= 1 || needed <= height * 72 * TOLERANCE) break;
  }
  return size;
}
