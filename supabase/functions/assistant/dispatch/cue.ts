import type { Utterance } from "./utterance.ts";
import { COURTESY, DOUBT, HOW, IT, TELLING, WISH } from "./vocabulary.ts";

/**
 * One way of asking: words that must all stand in one clause, in any order, with nothing beside them but
 * courtesies and the words that it allows. A statement, a negation or a question about the world always has
 * a word left over ("yesterday", "not", "better"), and so stays talk.
 */
export interface Cue {
  /** What the request is about comes first, then what is to be done with it. */
  needs: RegExp[];
  allows: RegExp[];
  /** What "it" stands for: words that some clause must hold. */
  refersTo?: RegExp;
  /** Counts only as the whole text. */
  alone?: boolean;
  /** Its words say so much that a few unknown ones may stand beside them, unless the clause tells or doubts. */
  lenient?: boolean;
  /** Its one unknown word is the deed. The clause must be a wish, and every other cue is tried first. */
  anyDeed?: boolean;
}

const NOT_INSIDE_A_WORD = "(?!(?<=[a-z])[a-z])";

/** Words are alternatives in both languages, written as a regular expression. */
const compile = (words: string) => new RegExp(`${NOT_INSIDE_A_WORD}(?:${words})${NOT_INSIDE_A_WORD}`, "g");

const WORD = /[a-z]+|\p{Script=Han}{1,2}|[\p{L}\p{N}…]+/gu;
const MOST_UNKNOWN_WORDS = 3;
const WISHES = compile(WISH);
const HOWS = compile(HOW);
const DOUBTS = compile(DOUBT);
const TELLINGS = compile(TELLING);
const COURTESIES = compile(COURTESY);

interface Options {
  may?: string[];
  refersTo?: string;
  /** Allows no courtesies, which can turn a name into a question about it. */
  plain?: boolean;
  lenient?: boolean;
}

export function cue(needs: string[], { may = [], refersTo, plain, lenient }: Options = {}): Cue {
  return {
    needs: needs.map(compile),
    allows: [...may.map(compile), ...(plain ? [] : [COURTESIES])],
    refersTo: refersTo ? compile(refersTo) : undefined,
    lenient,
  };
}

/** A deed that is done to a thing which the same clause names, or another one: "My avatar is old, change it". */
export function doneTo(thing: string, deed: string, may: string[]): Cue[] {
  return [cue([thing, deed], { may, lenient: true }), cue([deed], { may: [IT, ...may], refersTo: thing })];
}

/** A wish that names a thing which serves only one request here, with whichever verb: "帮我处理实名认证". */
export function wishFor(needs: string[], ...may: string[]): Cue {
  return { ...cue(needs, { may: [...may, HOW], lenient: true }), anyDeed: true };
}

/** A thing's name and nothing else, as one types it into a search field. */
export function named(thing: string): Cue {
  return { ...cue([thing], { may: ["my|the|please|page|我的|页面"], plain: true }), alone: true };
}

const holds = (clause: string, words: RegExp) => clause.search(words) >= 0;

export function mentions(words: string): (clause: string) => boolean {
  const pattern = compile(words);
  return (clause) => holds(clause, pattern);
}

export const wishes = (clause: string) => holds(clause, WISHES);

function covers({ needs, allows, lenient, anyDeed }: Cue, clause: string): boolean {
  let rest = clause;
  for (const words of needs) {
    if (!holds(rest, words)) return false;
    rest = rest.replace(words, " ");
  }
  if (anyDeed && !wishes(clause) && !holds(clause, HOWS)) return false;
  const tolerant = lenient && (wishes(clause) || !holds(clause, TELLINGS));
  const most = anyDeed ? 1 : MOST_UNKNOWN_WORDS;
  // Taking one set of words out can tear a phrase of the other, so both orders are tried.
  return [allows, allows.toReversed()].some((order) => {
    const unknown = order.reduce((left, words) => left.replace(words, " "), rest);
    const tolerated = tolerant && !holds(unknown, DOUBTS) ? most : 0;
    return (unknown.match(WORD) ?? []).length <= tolerated;
  });
}

/** The clause that asks in one of these ways. */
export function clauseWith(cues: Cue[], { clauses }: Utterance): string | undefined {
  const applies = ({ alone, refersTo }: Cue) =>
    (!alone || clauses.length === 1) && (!refersTo || clauses.some((clause) => holds(clause, refersTo)));
  return clauses.find((clause) => cues.some((way) => covers(way, clause) && applies(way)));
}

/** Whether the text speaks of what one of these cues is about, be it as a request or not. */
export function touches(cues: Cue[], { clauses }: Utterance): boolean {
  return cues.some(({ needs: [topic] }) => topic && clauses.some((clause) => holds(clause, topic)));
}
