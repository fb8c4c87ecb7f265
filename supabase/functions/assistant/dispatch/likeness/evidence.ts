import type { Clause } from "../clauses.ts";
import { DESCRIPTIONS } from "../descriptions.ts";
import { holds } from "../words.ts";

/** The words by which the cues know the app's things and deeds. */
const VOCABULARY = [
  ...new Map(
    DESCRIPTIONS.flatMap(({ cues }) => cues.flatMap(({ needs }) => needs)).map((words) => [
      words.source,
      words,
    ]),
  ).values(),
];

const ENDING = /(?<=.{3})(?:ing|ed|es|s)$/;

/** English words without their endings, and Chinese characters. Figures are alike, but for Zumi numbers. */
export const wordsOf = (clauses: Clause[]): string[] =>
  clauses.flatMap(
    ({ words }) =>
      words
        .replace(/\d{5,11}/g, "№")
        .replace(/\d[\d.,]*/g, "0")
        .match(/№|0|[a-z']+|\p{Script=Han}/gu)
        ?.map((word) => word.replace(ENDING, "")) ?? [],
  );

/**
 * What speaks for one request or another: the text's words, their beginnings and their pairs, how its clauses ask, and
 * which of the app's things and deeds they name. A word that no request is `familiar` with speaks for talk.
 */
export function evidenceOf(clauses: Clause[], isFamiliar: (word: string) => boolean): string[] {
  const words = wordsOf(clauses);
  const different = new Set(words);
  const strange = [...different].filter((word) => !isFamiliar(word)).length;
  const manners = clauses.map(({ manner }) => manner);
  return [
    ...different,
    ...new Set(words.slice(1).map((word, place) => `${words[place]} ${word}`)),
    // Also known where the rest is misspelt, or another form: "transfering", "translation".
    ...new Set(words.filter((word) => /^[a-z]{5}/.test(word)).map((word) => `${word.slice(0, 4)}…`)),
    `< ${words[0]}`,
    `${words.at(-1)} >`,
    ...new Set(manners.map((manner) => `@${manner}`)),
    `@${manners.at(-1)} >`,
    ...VOCABULARY.flatMap((known, index) =>
      clauses.some(({ words }) => holds(words, known)) ? `#${index}` : [],
    ),
    `strange ${Math.min(strange, 4)}`,
    `length ${Math.min(different.size >> 2, 5)}`,
  ];
}
