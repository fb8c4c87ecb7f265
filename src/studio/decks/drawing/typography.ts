export const DECK_FONTS = {
  headline: "Inter",
  body: "Inter",
  headlineCJK: "PingFang SC",
  bodyCJK: "PingFang SC",
};

export const DECK_FONT_SIZES = { hero: 60, sectionTitle: 40, body: 16, caption: 12, small: 9 };

export const SQUARE_BULLET = "25A0";
export const ROUND_BULLET = "25CF";

/** Part of a paragraph with a look of its own. */
export interface Run {
  text: string;
  color?: string;
  bold?: boolean;
}

export const containsCjk = (text: string) => /[\u4e00-\u9fff]/.test(text);

/** Whether the text holds Arabic or Hebrew script, which runs from right to left. */
export const runsLeftwards = (text: string) => /[\p{Script=Arabic}\p{Script=Hebrew}]/u.test(text);

export function pickDeckFont(text: string, headline: boolean): string {
  if (containsCjk(text)) return headline ? DECK_FONTS.headlineCJK : DECK_FONTS.bodyCJK;
  return headline ? DECK_FONTS.headline : DECK_FONTS.body;
}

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
