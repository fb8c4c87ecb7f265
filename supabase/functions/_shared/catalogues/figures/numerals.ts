const numbered = (words: string, valueAt: (place: number) => number) =>
  words.split(" ").map((word, place) => [word, valueAt(place)] as const);

const NUMBERS = new Map([
  ...numbered("zero one two three four five six seven eight nine ten eleven twelve", (place) => place),
  ...numbered("thirteen fourteen fifteen sixteen seventeen eighteen nineteen", (place) => 13 + place),
  ...numbered("twenty thirty forty fifty sixty seventy eighty ninety", (place) => 20 + 10 * place),
  ...numbered("〇 一 二 三 四 五 六 七 八 九", (place) => place),
  ...numbered("两 couple half 半 廿 卅", (place) => [2, 2, 0.5, 0.5, 20, 30][place] ?? 0),
  // No number in particular, so a numeral with one of them is not read.
  ...numbered("few several 几", () => Number.NaN),
]);
const POWERS = new Map([
  ...numbered("hundred thousand million billion", (place) => [1e2, 1e3, 1e6, 1e9][place] ?? 0),
  ...numbered("grand k mil m bn b", (place) => [1e3, 1e6, 1e9][place >> 1] ?? 0),
  ...numbered("十 百 千 万 w 亿", (place) => [1e1, 1e2, 1e3, 1e4, 1e4, 1e8][place] ?? 0),
]);

const inFull = (words: Map<string, number>) =>
  `(?:${[...words.keys()].filter((word) => /^[a-z]{3,}$/.test(word)).join("|")})\\b`;
const WORD = inFull(NUMBERS);
const POWER = inFull(POWERS);
const SIGN = "[〇零一二两三四五六七八九十廿卅百千万亿半几]";
/** What "a" and "half" can count. */
const COUNTED = "(?:dollar|buck|quon|second|minute|hour|day|week|fortnight|month|year)\\b";
const DIGITS =
  "(?<![\\d.,])\\d{1,3}(?:[ '’]\\d{3})+(?!\\d)(?:[.,]\\d+)?|(?:(?<![a-z\\d.,])\\.)?\\d+(?:[.,'’]\\d+)*";

/** Matches one number in digits or words. The text must be in small letters and simplified characters. */
export const NUMERAL = [
  `(?:${DIGITS})(?: ?[百千万亿](?:\\d|${SIGN})*|(?: ${POWER})+| ?(?:k|mil|m|bn|b|w)(?![a-z\\d]))?`,
  `(?<![a-z])(?:(?:half )?an? (?=${POWER}|${COUNTED}|couple|few)|${WORD})(?:(?:[ -]|(?<=d) and )?(?:${WORD}|${POWER})| and a half\\b)*`,
  `(?![百千万亿])${SIGN}+(?:点${SIGN}+)?`,
].join("|");

/** A figure with its marks. "1.500" is more in one country than in another, and so undefined. */
function readDigits(figure: string): number | undefined {
  const [, whole, , decimals = "0"] =
    /^([1-9]\d{0,2}([,'’ ])\d{3}(?:\2\d{3})*)(?:(?!\2)[.,](\d+))?$/.exec(figure) ?? [];
  if (whole) return Number(`${whole.replace(/\D/g, "")}.${decimals}`);
  if (/^\d{1,3}(?:(?:\.\d{3})+,\d+|(?:\.\d{3}){2,})$/.test(figure))
    return Number(figure.replaceAll(".", "").replace(",", "."));
  const isPlain = /^(?:\d+(?:[.,]\d+)?|\.\d+)$/.test(figure) && !/^[1-9]\d{0,2}\.\d{3}$/.test(figure);
  return isPlain ? Number(figure.replace(",", ".")) : undefined;
}

/** What a numeral stands for; undefined where people could read it in two ways, as "1.500" or "one fifty". */
export function readNumeral(numeral: string): number | undefined {
  const tokens =
    numeral
      .replace(
        /(.)点(.)/,
        (_, whole: string, tenths: string) => `${NUMBERS.get(whole)}.${NUMBERS.get(tenths)}`,
      )
      .match(/\.?\d(?:[\d.,'’ ]*\d)?|[a-z]+|\p{Script=Han}/gu) ?? [];
  /** From the largest down, each with the limit of what may follow it. */
  const terms: { value: number; limit: number }[] = [];
  const add = (value: number, limit: number) =>
    value < (terms.at(-1)?.limit ?? Infinity) && terms.push({ value, limit });

  for (const [place, token] of tokens.entries()) {
    if (["a", "an", "and", "零"].includes(token)) continue;
    const power = POWERS.get(token);
    if (power) {
      let count = 0;
      while ((terms.at(-1)?.value ?? Infinity) < power) count += terms.pop()?.value ?? 0;
      if (!add((count || 1) * power, power)) return undefined;
      continue;
    }
    const value = NUMBERS.get(token) ?? readDigits(token);
    if (value === undefined) return undefined;
    // "三万五" leaves out its last power.
    const isShort = value < 10 && /[百千万亿]/.test(tokens[place - 1] ?? "") && place === tokens.length - 1;
    const isTens = value >= 20 && /^[a-z廿卅]/.test(token);
    if (!add(isShort ? (value * (terms.at(-1)?.limit ?? 0)) / 10 : value, isTens ? 10 : 1)) return undefined;
  }
  if (terms.length > 0) return terms.reduce((sum, { value }) => sum + value, 0);
  return tokens.length === 0 || numeral.includes("零") ? 0 : 1;
}
