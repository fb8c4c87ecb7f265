import { unknownIn } from "../cue.ts";
import { countWords, holds } from "../words.ts";
import { ASSENT, DOUBT, LITOTES, PRAISE, SMALL_WORDS } from "./vocabulary.ts";

/** How many words are neither among these nor small ones. */
export const contentBeside = (words: string, ...known: RegExp[]) =>
  countWords(unknownIn(words, [...known, ASSENT, SMALL_WORDS]));

export const saysOnly = (words: string, known: RegExp) =>
  holds(words, known) && contentBeside(words, known) === 0;

/** "Not bad" is praise. */
export const plainly = (words: string) => words.replace(LITOTES, "good");

const FEELINGS = [PRAISE, ASSENT, DOUBT];

/** Agreement, thanks, laughter and the like, which are no part of what a video is to show. */
export function isOnlyFeeling(spoken: string): boolean {
  const words = plainly(spoken);
  return (
    contentBeside(words, PRAISE, DOUBT) === 0 &&
    (countWords(words) === 0 || FEELINGS.some((feeling) => holds(words, feeling)))
  );
}
