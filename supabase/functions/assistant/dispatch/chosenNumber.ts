import { anyOf, mentions } from "./words.ts";

/** Places in the order in which the numbers were named; the last comes first, since "the last one" may be the second. */
const PLACES = [
  { place: -1, isMeant: mentions("last|latter|最后一?个?|后一?[个者]") },
  ...["first|1st|former|前一?[个者]", "second|2nd", "third|3rd", "fourth|4th"].map((words, place) => ({
    place,
    isMeant: mentions(
      anyOf(
        words,
        `(number|option|no\\.?|#) ?${place + 1}(?!\\d)`,
        `第[${"一二三四"[place]}${place + 1}]|^${place + 1}号?$`,
      ),
    ),
  })),
];

/** "Not the first one" and "keep the first one" choose nothing. */
const PASSED_OVER =
  /(?:\bnot\b|n't\b|\bexcept\b|\bkeep\b|留|不[是要卖买]|(?<![特分级类告区])别(?!人|的)|除了)[^,.;，。；]*/g;

const looksFor = mentions("find|search|show|look|any|[找搜查]|有没有");

/** Which of the numbers that My AI has named an answer means: "the second one", "the one ending in 2094". */
export function chosenNumber(answer: string, named: string[]): string | undefined {
  const plain = answer.normalize("NFKC").toLowerCase().replace(PASSED_OVER, "").trim();
  if (named.length < 2 || looksFor(plain)) return undefined;
  const ends =
    /(?:end\w*|last|finish\w*|尾[号数]?|结尾|后[四三两]位)\D{0,12}(\d{1,10})|(?<!\d)(\d{3,10})(?!\d)\D{0,4}$|(\d{1,10})\D{0,3}结尾/.exec(
      plain,
    );
  const digits = ends?.slice(1).find(Boolean);
  const ending = digits ? named.filter((number) => number.endsWith(digits)) : [];
  if (ending.length === 1) return ending[0];
  const place = PLACES.find(({ isMeant }) => isMeant(plain))?.place;
  return place === undefined ? undefined : named.at(place);
}
