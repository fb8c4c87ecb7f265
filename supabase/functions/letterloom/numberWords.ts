import { anyOf } from "./moneyWords.ts";
import * as languages from "./spelledNumbers.ts";

const ONE_TO_NINETEEN = Array.from({ length: 19 }, (_, n) => n + 1);
/** 20, 30 ... 90, 100, 200 ... 90 million. Every sum that matters has one of them in its words. */
const ROUND = [1e1, 1e2, 1e3, 1e4, 1e5, 1e6, 1e7]
  .flatMap((power) => ONE_TO_NINETEEN.slice(0, 9).map((digit) => digit * power))
  .filter((number) => number >= 20);

const inWords = (numbers: number[]) =>
  Object.values(languages).flatMap((toCardinal) =>
    numbers.map((number) => toCardinal(number).normalize("NFKC").toLowerCase()),
  );

function buildVocabulary() {
  // The Danish sixty is the Spanish three.
  const small = new Set(inWords(ONE_TO_NINETEEN));
  const large = [...new Set(inWords(ROUND))].filter((words) => !small.has(words));
  const isUnparted = (words: string) => /^[\p{Script=Han}\p{Script=Hangul}\p{Script=Thai}]/u.test(words);
  // Short ones are words of other languages. Long ones are also found in "zweihundertfünfzig" and "trentadue".
  const parted = large.filter((words) => !isUnparted(words) && words.length > 3);
  const long = anyOf(parted.filter((words) => words.length > 5));
  const unparted = large.filter((words) => isUnparted(words) && words.length > 1);
  return new RegExp(
    `(?<!\\p{L})${anyOf(parted)}(?!\\p{L})|(?<!\\p{L})${long}|${long}(?!\\p{L})|${anyOf(unparted)}`,
    "iu",
  );
}
let vocabulary: RegExp | undefined;

/** Whether a text has a number from twenty on in words, in any of the languages. */
export function spellsNumber(text: string) {
  vocabulary ??= buildVocabulary();
  return vocabulary.test(text);
}
