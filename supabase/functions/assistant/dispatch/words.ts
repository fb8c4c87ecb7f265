const NOT_INSIDE_A_WORD = "(?!(?<=[a-z])[a-z])";

/** Words are alternatives in both languages, written as a regular expression. */
export const compile = (words: string) =>
  new RegExp(`${NOT_INSIDE_A_WORD}(?:${words})${NOT_INSIDE_A_WORD}`, "g");

/** Joins the lines of a long list of words. Where one alternative begins another, the longer stands first. */
export const anyOf = (...lines: string[]) => lines.join("|");

export const holds = (text: string, words: RegExp) => text.search(words) >= 0;

export function mentions(words: string): (text: string) => boolean {
  const pattern = compile(words);
  return (text) => holds(text, pattern);
}

/** Two Chinese characters count as a word. */
export const countWords = (text: string) =>
  text.match(/[a-z']+|\p{Script=Han}{1,2}|[\p{L}\p{N}…]+/gu)?.length ?? 0;
