import { bestMatch, leansOnOthers, names } from "./cue.ts";
import { answerWith, type Description } from "./description.ts";
import { DESCRIPTIONS } from "./descriptions.ts";
import { type Intent, quoting } from "./intents.ts";
import { judge } from "./likeness/judge.ts";
import { readUtterance, type Speaker, type Utterance } from "./utterance.ts";
import { asideIn } from "./wishedTopic.ts";
import { afterCallingOff, changeOfMind, isRefusal, partsOf } from "./wishes.ts";

/** So sure it may be that a text is talk, and it still passes for a request: more if the cues know one in it. */
const MOST_DOUBT = { known: 0.5, unknown: 0.25 };
/** How sure it must be of a request that the cues don't know. */
const LIKELY = 0.4;
/** With more doubt than this, a task is offered and not started. */
const PLAIN_WISH = 0.1;
/** Up to here a language model may find a request in it. */
const SURELY_TALK = 0.95;
/** So sure it must be to overrule the cues, or to need no model's opinion. */
const SURE = 0.7;

/** A letter that neither English nor Chinese has. The likeness knows no other language, and mostly takes it for talk. */
const FOREIGN = /(?![a-z]|\p{Script=Han})\p{L}/iu;

export type Reading = {
  /** Null for ordinary talk. */
  intent: Intent | null;
  /** The cues know the request by its words. */
  isKnown: boolean;
  /** A language model may know better. */
  isOpen: boolean;
};

const TALK: Reading = { intent: null, isKnown: false, isOpen: false };

/** A corrected detail counts before what it corrects. */
const answer = (description: Description, utterance: Utterance, clause: string) =>
  answerWith(description, utterance, (slot) => {
    const { correction } = utterance;
    return (
      (correction && slot.find({ ...correction, clause: correction.words })) ??
      slot.find({ ...utterance, clause })
    );
  });

const kindOf = ({ name, likeness = name }: Description) => likeness;

type Found = { description: Description; intent: Intent };

/** The request whose cues leave the fewest words of the text unexplained. */
export function readByCues(utterance: Utterance): (Found & { unexplained: number }) | undefined {
  const readings = DESCRIPTIONS.flatMap((description) => {
    const match = bestMatch(description.cues, utterance);
    const intent = match && answer(description, utterance, match.clause);
    return intent ? { description, intent, unexplained: match.unexplained } : [];
  });
  return readings.toSorted((a, b) => a.unexplained - b.unexplained)[0];
}

/** The request that such sentences ask for. Where several are alike, what the text names decides. */
function readByLikeness(kind: string, utterance: Utterance): Found | undefined {
  const { clauses } = utterance;
  const alike = DESCRIPTIONS.filter(
    (description) => !description.byRulesOnly && kindOf(description) === kind,
  );
  const description = alike.length > 1 ? alike.find(({ cues }) => names(cues, utterance)) : alike[0];
  const asking = clauses.findLast(({ manner }) => manner !== "telling") ?? clauses.at(-1);
  // Who refuses wishes for nothing but an end: "don't sell my number".
  const endsSomething = description?.cues.some(({ leeway }) => leeway.refusal !== undefined);
  if (!description || !asking || (asking.manner === "refusal" && !endsSomething)) return undefined;
  const intent = answer(description, utterance, asking.words);
  return intent ? { description, intent } : undefined;
}

/** Asks before a task that may not have been wished for. */
function offer({ description, intent }: Found, utterance: Utterance): Intent {
  const question = kindOf(description).replace(/^task\.(\w+)\.start$/, "task.confirmation:$1");
  return readByLikeness(question, utterance)?.intent ?? intent;
}

function readWish(utterance: Utterance): Reading {
  const known = readByCues(utterance);
  const isExplained = known?.unexplained === 0;
  if (utterance.clauses.length === 0) return TALK;

  const { kind, certainty, talk } = judge(utterance.clauses);
  const isForeign = utterance.speaker.isForeign || FOREIGN.test(utterance.said);
  // Words that the cues know to the last are a request, whatever else they are like.
  const doubt = isExplained ? 0 : talk;
  if (doubt > MOST_DOUBT[known ? "known" : "unknown"] || (!known && certainty < LIKELY))
    return { ...TALK, isOpen: talk < SURELY_TALK || isForeign };
  const isOther = !known || (kind !== kindOf(known.description) && certainty > SURE);
  const found = (isOther ? readByLikeness(kind, utterance) : undefined) ?? known;
  return {
    intent: found ? (doubt > PLAIN_WISH ? offer(found, utterance) : found.intent) : null,
    isKnown: Boolean(known),
    isOpen: !known && (certainty < SURE || isForeign),
  };
}

/** Alike for two ways of asking for the same thing. */
const thingOf = ({ intent, result }: Intent) => JSON.stringify([intent, result.target_route, result.spec]);
/** Which number or setting it is for, if it says so. */
const objectOf = ({ result: { params } }: Intent) => params?.zumi_number ?? params?.param_key;
const isSameWish = (one: Intent, other: Intent) =>
  thingOf(one) === thingOf(other) &&
  (!objectOf(one) || !objectOf(other) || objectOf(one) === objectOf(other));

/** What somebody wants to say from the heart becomes a video, so a wish for one beside it is no other wish. */
const includesWish = (last: Intent, { intent }: Intent) =>
  last.intent === "express.feeling.request" && ["task.video.start", "media.video.generate"].includes(intent);

/** Something is to be made. What is said of its style or voice after that is no other wish. */
const MAKING = /^(task|media)\./;

const VERB = /^(?:please |can you )?[a-z]+ |^(?:帮我|请)?(?:导出|打开|查看|修改|卖掉|[买卖换改查看做画开])/i;

/**
 * "Change my avatar and my password" says its verb once, but "make slides, no pictures" wishes for no pictures, and "buy
 * 21150001234, 21150005678 is too expensive" only for one number.
 */
const STANDS_ALONE =
  /^(?:(?:but )?(?:no|not|without|don't|never)\b|但?[不别])|^(?!(?:also |the |number |号码?)*\d{11}(?:$| ?(?:for|at|as|too|also|please)\b| ?[\d$以卖])).*\d{11}/i;

/** "Sell my number and buy a new one" names it once. */
const namingNumber = (words: string, before: string) =>
  /\bnumber|号/i.test(before)
    ? words.replace(/\bone(?= with\b| that\b| ending\b|$)/i, "number").replace(/(?<=[新\d]的)$/, "号码")
    : words;

/** Of several wishes in one text, the last is read, and the others are named. */
function readLastWish(
  { said, speaker }: Utterance,
  whole: Pick<Utterance, "said" | "words">,
): Reading | undefined {
  const verb = VERB.exec(said)?.[0] ?? "";
  const wishes = partsOf(said).flatMap(({ start, words }) => {
    const whole = namingNumber(words, said.slice(0, start));
    const sharesVerb = start > 0 && !STANDS_ALONE.test(words);
    for (const text of new Set([whole, sharesVerb ? verb + whole : whole])) {
      const part = readUtterance(text, speaker);
      const { intent, isKnown } = readWish(part);
      if (intent && isKnown && !part.clauses.every((clause) => leansOnOthers(clause.words)))
        return {
          start,
          part: words,
          words: text,
          rest: text + said.slice(start + words.length),
          intent,
        };
    }
    return [];
  });
  const making = wishes.findIndex(({ intent }) => MAKING.test(intent.intent));
  const [aside] = wishes.flatMap(({ start, part }, place) => {
    const words = making >= 0 && place > making && asideIn(part);
    return words ? { start, end: start + words.length } : [];
  });
  if (aside) {
    const before = said.slice(0, aside.start).replace(/[\s,;]+$/, "");
    const wish = readUtterance(before + said.slice(aside.end), speaker);
    // It is no wish, but a setting of what is made.
    return readLastWish(wish, whole) ?? readWish({ ...wish, said: whole.said, words: whole.words });
  }

  const last = wishes.at(-1);
  const others = last ? wishes.filter(({ intent }) => !isSameWish(intent, last.intent)) : [];
  if (!last || others.length === 0) return undefined;
  const reading = readWish(readUtterance(last.rest, speaker));
  if (!reading.intent) return undefined;
  const leftOut = others.filter(({ intent }) => !includesWish(last.intent, intent));
  const left_out = leftOut.length > 0 ? [...new Set(leftOut.map(({ words }) => words))] : undefined;
  return { ...reading, intent: { ...reading.intent, left_out } };
}

/** What a request comes to. The words in which it was made differ with every correction. */
const detailsOf = ({ intent }: Reading) =>
  JSON.stringify(intent, (name, value) => (name === "wish" ? undefined : value));

/** After a change of mind, the text asks for something else, or for the same with another detail. */
function readChange({ before, after }: { before: string; after: string }, speaker: Speaker): Reading {
  const correction = readUtterance(after, speaker);
  const other = readWish(correction);
  if (other.isKnown) return other;
  const earlier = readUtterance(before, speaker);
  const corrected = readWish({ ...earlier, correction });
  const hasChanged = detailsOf(corrected) !== detailsOf(readWish(earlier));
  return hasChanged || !other.intent ? corrected : other;
}

function readSaid(utterance: Utterance): Reading {
  const { said, speaker, clauses } = utterance;
  // Mere digits ask for nothing, unless My AI has just asked for them.
  if (clauses.length === 0 || !/\p{L}/u.test(said)) return TALK;
  const left = afterCallingOff(said);
  if (left !== undefined) return readSaid(readUtterance(left, speaker));

  const change = changeOfMind(said);
  if (change && isRefusal(change.after)) return TALK;
  const changed = change && readChange(change, speaker);
  if (changed?.intent) return changed;
  return readLastWish(utterance, utterance) ?? readWish(utterance);
}

/** What a text asks for. */
export function read(utterance: Utterance): Reading {
  const reading = readSaid(utterance);
  return { ...reading, intent: reading.intent && quoting(utterance, reading.intent) };
}

export const recognise = (utterance: Utterance) => read(utterance).intent;
