import type { Clause } from "./clauses.ts";
import type { Manner } from "./manner.ts";
import type { Utterance } from "./utterance.ts";
import { COURTESY, DOUBT, HOW, LOOK, MINE, PRICE, QUESTION, SEE_TO_IT, SOMEONE } from "./vocabulary.ts";
import { anyOf, compile, countWords, holds } from "./words.ts";

/**
 * How many unknown words a clause of each manner may hold and still ask for the thing. A manner that is not
 * listed never does. `referring` is for a clause that leans on the others: "My avatar is old, change it".
 */
type Leeway = Partial<Record<Manner | "referring", number>>;

/** One way of asking: words that must all be said, in any order, and a clause that asks for them. */
export interface Cue {
  /** What the request is about comes first, then what is to be done with it. */
  needs: RegExp[];
  /** Words that belong to such a request, and so are neither unknown nor cause doubt. */
  allows: RegExp[];
  /** Words that, anywhere in the text, give the needed ones another sense. */
  unless?: RegExp;
  leeway: Leeway;
  /** Counts only as the whole text. */
  alone?: boolean;
}

type Options = { may?: string[]; unless?: string };

const COURTESIES = compile(anyOf(COURTESY, HOW, SOMEONE, PRICE));
const SEEING_TO_IT = compile(SEE_TO_IT);
const DOUBTS = compile(DOUBT);

const cueWith =
  (leeway: Leeway, ...allowed: string[]) =>
  (needs: string[], { may = [], unless }: Options = {}): Cue => ({
    needs: needs.map(compile),
    allows: [...[...may, ...allowed].map(compile), COURTESIES],
    unless: unless ? compile(unless) : undefined,
    leeway,
  });

/** Everyday words, which are a request only with nothing else beside them: "go to the shop". */
export const exactly = cueWith({ wish: 0, howTo: 0, bare: 0, referring: 0 });

/** Words that are mostly the app's when someone wishes for them: "change the password". */
export const likely = cueWith({ wish: 3, howTo: 0, bare: 1, referring: 0 });

/** Words that hardly mean anything else, however much is said around them: "sell my number". */
export const surely = cueWith({ wish: 12, howTo: 2, question: 4, bare: 4, referring: 3 });

/** A question about the user's own affairs: "who nominated me". */
export const asked = cueWith(
  { wish: 10, howTo: 4, question: 8, bare: 2, referring: 3 },
  QUESTION,
  LOOK,
  MINE,
);

/** A question in everyday words, with nothing else beside them: "how much do I have". */
export const askedExactly = cueWith(
  { wish: 0, howTo: 0, question: 0, bare: 0, referring: 0 },
  QUESTION,
  LOOK,
  MINE,
);

/** A statement that calls for a deed: "I forgot my password". */
export const told = cueWith({ wish: 6, howTo: 1, question: 3, bare: 4, telling: 3, refusal: 2 });

/** A thing's name and nothing else, as one types it into a search field. */
export const named = (thing: string): Cue => ({
  needs: [compile(thing)],
  allows: [compile("my|the|please|page|check|current|now|quick(ly)?|thanks|ty|我(名下)?的|页面|呢")],
  leeway: { wish: 0, question: 0, bare: 0 },
  alone: true,
});

/** What is left of some words without those that the cue knows. They may overlap, so all are found first. */
export function unknownIn(words: string, known: RegExp[]): string {
  const signs = words.split("");
  for (const pattern of known)
    for (const { 0: found, index } of words.matchAll(pattern)) signs.fill(" ", index, index + found.length);
  return signs.join("");
}

/** A doubting word is harmless only if all of it is known: "什么" does not explain "为什么". */
function doubts(words: string, known: RegExp[]): boolean {
  const unknown = unknownIn(words, known);
  return words
    .matchAll(DOUBTS)
    .some(({ 0: found, index }) => unknown.slice(index, index + found.length).trim());
}

function asksFor({ needs, allows, leeway }: Cue, clause: Clause, clauses: Clause[]): boolean {
  const room = leeway[clause.manner];
  if (room === undefined) return false;
  const known = [...needs, ...allows];
  if (doubts(clause.words, known)) return false;
  const lacking = needs.filter((words) => !holds(clause.words, words));
  if (lacking.length === 0) return countWords(unknownIn(clause.words, known)) <= room;

  // A wish may refer to a thing however it was named, but not to a deed that was refused or doubted.
  const isWish = clause.manner === "wish" || clause.manner === "howTo";
  const affirms = ({ words, manner }: Clause) => manner !== "refusal" && !doubts(words, known);
  const thing = (isWish || clause.manner === "bare") && needs.length > 1 ? needs[0] : undefined;
  const isSaid = (words: RegExp) =>
    clauses.some((other) => holds(other.words, words) && (words === thing || affirms(other)));
  if (leeway.referring === undefined || !lacking.every(isSaid)) return false;
  const left = countWords(unknownIn(clause.words, [...known, SEEING_TO_IT]));
  // "Set it up" names nothing of the request itself, so it must be a wish and hold nothing else.
  if (lacking.length === needs.length) return isWish && left === 0;
  return left <= Math.min(room, leeway.referring);
}

type Match = { clause: string; unexplained: number };

function match(cue: Cue, clauses: Clause[]): Match | [] {
  const isSaid = (words: RegExp) => clauses.some((clause) => holds(clause.words, words));
  if (!cue.needs.every(isSaid) || (cue.unless && isSaid(cue.unless))) return [];
  // A clause that says it all comes first. Otherwise, people come to the point last.
  const asking =
    clauses.findLast((clause) => asksFor(cue, clause, [clause])) ??
    clauses.findLast((clause) => asksFor(cue, clause, clauses));
  if (!asking) return [];
  const unknown = clauses.map(({ words }) => unknownIn(words, [...cue.needs, ...cue.allows]));
  const unexplained = countWords(unknown.join(" "));
  return cue.alone && unexplained > 0 ? [] : { clause: asking.words, unexplained };
}

/** The clause that asks in one of these ways, and how many words of the whole text that leaves unexplained. */
export function bestMatch(cues: Cue[], { clauses }: Utterance): Match | undefined {
  return cues.flatMap((cue) => match(cue, clauses)).toSorted((a, b) => a.unexplained - b.unexplained)[0];
}

/** Whether all words belong to such a request. */
export const knowsAll = (cues: Cue[], words: string) =>
  countWords(
    unknownIn(
      words,
      cues.flatMap(({ needs, allows }) => [...needs, ...allows]),
    ),
  ) === 0;

/** Whether the text names what one of these cues is about. */
export function names(cues: Cue[], { clauses }: Utterance): boolean {
  return cues.some(({ needs: [topic] }) => topic && clauses.some(({ words }) => holds(words, topic)));
}

/** "Set it up" asks for whatever the rest of the text spoke of. */
export const leansOnOthers = (words: string) =>
  countWords(unknownIn(words, [SEEING_TO_IT, COURTESIES])) === 0;
