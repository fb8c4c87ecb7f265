const WORD_SIGN = String.raw`[\p{Script=Latin}\p{Nd}]`;
const ENGLISH_ENDING = "(?:e?[sd]|ing|ers?)?";

const beginsAsWord = new RegExp(`^${WORD_SIGN}`, "u");
const endsAsWord = new RegExp(`${WORD_SIGN}$`, "u");

/**
 * Whether a text holds a forbidden keyword, also with an English ending. Within another word it does not count, or "hell"
 * would stop every "hello". Chinese leaves no gaps between words, so there it counts anywhere.
 */
export function holdsKeyword(text: string, keyword: string): boolean {
  const before = beginsAsWord.test(keyword) ? `(?<!${WORD_SIGN})` : "";
  const after = endsAsWord.test(keyword) ? `${ENGLISH_ENDING}(?!${WORD_SIGN})` : "";
  const literal = keyword.replace(/[\\^$.*+?()[\]{}|/]/g, "\\$&");
  return new RegExp(before + literal + after, "u").test(text);
}
