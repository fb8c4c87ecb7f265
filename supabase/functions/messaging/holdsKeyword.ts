const ENGLISH_ENDING = "(?:e?[sd]|ing|ers?)?";

const WITHIN_WORD = String.raw`(?<=\p{Script=Latin})(?=\p{Script=Latin})`;
const WITHIN_NUMBER = String.raw`(?<=\p{Nd})(?=\p{Nd})`;
const EDGE = `(?!${WITHIN_WORD}|${WITHIN_NUMBER})`;

/**
 * Whether a text holds a forbidden keyword, also with an English ending. Within another word or number it does not count, or
 * "hell" would stop every "hello". Chinese leaves no gaps between words, so there it counts anywhere.
 */
export function holdsKeyword(text: string, keyword: string): boolean {
  const literal = keyword.replace(/[\\^$.*+?()[\]{}|/]/g, "\\$&");
  return new RegExp(EDGE + literal + ENGLISH_ENDING + EDGE, "u").test(text);
}
