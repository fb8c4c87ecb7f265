import { callsOff } from "../../../_shared/catalogues/callingOff.ts";
import type { Clause } from "../clauses.ts";
import { readByCues } from "../recognise.ts";
import type { Utterance } from "../utterance.ts";
import { compile, holds } from "../words.ts";
import { contentBeside, isOnlyFeeling, plainly, saysOnly } from "./smallWords.ts";
import { setsSomething } from "./videoBrief.ts";
import * as say from "./vocabulary.ts";

/** What people want of a video. Of several things that one text says, the first of these counts. */
const ANSWERS = ["change", "redo", "publish", "show", "start", "leave", "talk", "doubt", "keep"] as const;
export type Answer = (typeof ANSWERS)[number];

/** What no change of a video can be taken for, as "make it dark" can be for the theme. */
const OTHER_REQUEST = /^(wallet|page|vip|document|assets|platform|enterprise|admin)\./;
/** A finished video may stand in the chat for days, and its owner wishes for other things meanwhile. */
const OTHER_WISH = /^(?!settings\.)./;
/** "发朋友圈" and "post it on my blog" are said of the video itself. */
const POSTS_IT = /^(publish|post|share|发|分享|上架)/i;
const SMALL_TALK =
  /^(你好|在吗|[早晚]安|早上好|晚上好|(hi|hello|hey)( there)?|good (morning|evening|night))[ ,!.?啊呀]*$/i;
/** Nobody describes a video so, and "Noted" would sound like a promise. */
const REMINDER = /^((please|can you|could you) )?(remind|wake) me\b|^(请|帮我|记得)?(提醒|叫醒)我/i;
const HESITATION = /^(嗯|呃|额|h?m+|um+|uh+)\.+$/i;
const isBesideTheVideo = (said: string) => SMALL_TALK.test(said) || REMINDER.test(said);
/** How a question begins that proposes a change: "Could the cat wear a hat?" */
const PROPOSAL = /^((can|could|will|would|should|shall|may|why not|(what|how) (about|if))\b|再?[换改加减])/i;
/** "What a cat dreams of" may be what the video is to show. */
const QUESTION =
  /\?$|[吗呢]$|多少钱$|多久$|^(what|how|why|when|where|who|which)( (long|much|many|kind))? (do|does|did|is|are|was|can|could|should|would|will)\b/i;
const BAD_SIGNS = /[👎😕🙁😞😒🤮😡😠💩🤔😐😑🥱]/u;

/** What is merely like a request may as well be said of the video. */
const requestIn = (utterance: Utterance) => readByCues(utterance)?.intent.intent ?? "";
const asks = ({ manner }: Clause) => manner === "question" || manner === "howTo";

/** "嗯嗯" has no clause. */
const spokenIn = ({ said, words, clauses }: Utterance): Clause[] =>
  clauses.length > 0 || said.length > 20 ? clauses : [{ words, manner: "bare" }];

/** "unsure" is a change if the video is spoken of at all. */
type Meaning = Answer | "unsure" | undefined;

function meaningOf({ words: said, manner }: Clause, subject: RegExp, isProposal: boolean): Meaning {
  const spoken = say.WISHES.reduce((text, [wish, plain]) => text.replace(wish, plain), said).trim();
  const words = plainly(spoken);
  if (!/[\p{L}\p{N}\p{Extended_Pictographic}]/u.test(words)) return "doubt";
  const isPlain = words === spoken;
  const refuses = isPlain && manner === "refusal";
  if (saysOnly(words, say.SHOW)) return "show";
  if (!refuses && saysOnly(words, say.PUBLISH)) return "publish";
  if (isPlain && !isProposal && asks({ words, manner })) return "talk";
  if (!refuses && saysOnly(words, say.REDO)) return "redo";
  if (!refuses && holds(words, say.PUBLISH)) {
    const strange = contentBeside(words, say.PUBLISH, say.PLACE);
    if (strange <= (/\b(it|this)\b|它|视频/.test(words) ? 2 : 0)) return "publish";
  }

  const things = [say.THING, subject, say.COMPARISON, say.DOUBT, say.PRAISE];
  if (setsSomething(words)) return "change";
  if (holds(words, say.COMPARISON) && contentBeside(words, ...things) === 0) return "change";
  if (holds(words, say.DEED) && (holds(words, say.THING) || holds(words, subject))) return "change";
  const asked = contentBeside(words, say.DEED, say.EXCHANGE, say.PUBLISH, say.PRAISE, say.DOUBT);
  if (holds(words, say.EXCHANGE) && asked > 0) return "change";

  if (refuses || BAD_SIGNS.test(words)) return "doubt";
  if (isOnlyFeeling(words)) return holds(words, say.DOUBT) ? "doubt" : "keep";
  if (holds(words, say.DEED) && asked > 0) return "unsure";
  const isPraise = holds(words, say.PRAISE) && !holds(words, say.DOUBT);
  return isPraise && contentBeside(words, say.PRAISE) <= 4 ? "keep" : undefined;
}

/** The first words of a text, as one pattern. */
const wordsOf = (text: string) =>
  compile(
    [
      ...new Set(
        text
          .slice(0, 1000)
          .toLowerCase()
          .match(/[a-z]{3,}|\p{Script=Han}/gu),
      ),
    ].join("|") || "$^",
  );

/** Of the music: "I don't like this song", "change the music to jazz". */
export function speaksOnlyOf(thing: RegExp, { clauses }: Utterance): boolean {
  const isOfIt = ({ words }: Clause) => {
    const wish = words.replace(/ to \w+$|[改换]成.{1,4}$/, "");
    return holds(wish, thing) && contentBeside(wish, thing, say.DEED, say.DOUBT, say.PRAISE) === 0;
  };
  const told = clauses.filter(({ words }) => !isOnlyFeeling(words));
  return told.length > 0 && told.every(isOfIt);
}

/** What is said of a finished video about the `subject`; undefined when the rules cannot tell. */
export function readReview(utterance: Utterance, subject: string): Answer | undefined {
  const { said } = utterance;
  if (callsOff(said)) return "leave";
  const request = requestIn(utterance);
  const isForVideo = request === "task.confirmation" && POSTS_IT.test(utterance.words);
  if (isBesideTheVideo(said) || (OTHER_WISH.test(request) && !isForVideo)) return "talk";
  if (HESITATION.test(said)) return "doubt";

  const [known, isProposal] = [wordsOf(subject), PROPOSAL.test(said)];
  const meanings = spokenIn(utterance).map((clause) => meaningOf(clause, known, isProposal));
  const speaksOfIt = meanings.some((meaning) => meaning && meaning !== "unsure" && meaning !== "talk");
  if (speaksOfIt && meanings.includes("unsure")) return "change";
  return ANSWERS.find((answer) => meanings.includes(answer));
}

/**
 * What is said of a video that is being planned, perhaps for the second time. Whatever asks for nothing else
 * describes it.
 */
export function readPlan(utterance: Utterance, hasClip: boolean): Answer {
  const { said } = utterance;
  if (callsOff(said)) return "leave";
  if (say.START.test(said)) return "start";
  if (say.UNDECIDED.test(said)) return "keep";
  if (isBesideTheVideo(said)) return "talk";
  const clauses = spokenIn(utterance);
  // Without a video there is nothing to publish.
  const addsNothing = ({ words }: Clause) =>
    isOnlyFeeling(words) || (!hasClip && saysOnly(words, say.PUBLISH));
  if (clauses.length > 0 && clauses.every(addsNothing)) return "keep";

  const review = readReview(utterance, "");
  if (review === "redo") return "start";
  if (hasClip && (review === "publish" || review === "show")) return review;
  if (PROPOSAL.test(said)) return "change";
  if (QUESTION.test(said) && clauses.every(asks)) return "talk";
  // "My wallet" may be what the video is to show, but "open my wallet" is not. A voice-over in one's own voice is a setting.
  const isRequest = clauses.some(
    (clause) => (asks(clause) || clause.manner === "wish") && !setsSomething(clause.words),
  );
  return isRequest && OTHER_REQUEST.test(requestIn(utterance)) ? "talk" : "change";
}
