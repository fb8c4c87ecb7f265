import { callsOff } from "../../../_shared/catalogues/callingOff.ts";
import type { Clause } from "../clauses.ts";
import { recognise } from "../recognise.ts";
import type { Utterance } from "../utterance.ts";
import { holds } from "../words.ts";
import { contentBeside, isOnlyFeeling, plainly, saysOnly } from "./smallWords.ts";
import { isOnlySetting } from "./videoBrief.ts";
import * as say from "./vocabulary.ts";

/** What people want of a video. Of several things that one text says, the first of these counts. */
const ANSWERS = ["change", "redo", "publish", "show", "start", "leave", "talk", "doubt", "keep"] as const;
export type Answer = (typeof ANSWERS)[number];

/** What no change of a video can be taken for, as "make it dark" can be for the theme. */
const OTHER_REQUEST = /^(wallet|page|vip|document|assets|platform|enterprise|admin)\./;
/** A finished video may stand in the chat for days, and its owner wishes for other things meanwhile. */
const OTHER_WISH = /^(?!settings\.|task\.confirmation)./;
const SMALL_TALK =
  /^(你好|在吗|[早晚]安|早上好|晚上好|hi|hello|hey|good (morning|evening|night))[ ,!.?啊呀]*$/i;
const HESITATION = /^(嗯|呃|额|h?m+|um+|uh+)\.+$/i;
/** How a question begins that proposes a change: "Could the cat wear a hat?" */
const PROPOSAL = /^((can|could|will|would|should|shall|may|why not|(what|how) (about|if))\b|再?[换改加减])/i;
/** "What a cat dreams of" may be what the video is to show. */
const QUESTION =
  /\?$|[吗呢]$|^(what|how|why|when|where|who|which)( (long|much|many|kind))? (do|does|did|is|are|was|can|could|should|would|will)\b/i;
const BAD_SIGNS = /[👎😕🙁😞😒🤮😡😠💩🤔😐😑🥱]/u;

const requestIn = (utterance: Utterance) => recognise(utterance)?.intent ?? "";
const asks = ({ manner }: Clause) => manner === "question" || manner === "howTo";

/** "嗯嗯" has no clause. */
const spokenIn = ({ said, words, clauses }: Utterance): Clause[] =>
  clauses.length > 0 || said.length > 20 ? clauses : [{ words, manner: "bare" }];

function meaningOf({ words: spoken, manner }: Clause, isProposal: boolean): Answer | undefined {
  const words = plainly(spoken);
  if (!/[\p{L}\p{N}\p{Extended_Pictographic}]/u.test(words)) return "doubt";
  const isPlain = words === spoken;
  const refuses = isPlain && manner === "refusal";
  if (saysOnly(words, say.SHOW)) return "show";
  if (saysOnly(words, say.PUBLISH) && !refuses) return "publish";
  if (isPlain && !isProposal && asks({ words, manner })) return "talk";
  if (!refuses && saysOnly(words, say.REDO)) return "redo";
  if (!refuses && holds(words, say.PUBLISH) && contentBeside(words, say.PUBLISH) <= 2) return "publish";
  if (isOnlySetting(words) || holds(words, say.COMPARISON)) return "change";
  if (holds(words, say.DEED) && contentBeside(words, say.DEED, say.PUBLISH, say.PRAISE, say.DOUBT) > 0)
    return "change";

  if (refuses || BAD_SIGNS.test(words)) return "doubt";
  if (isOnlyFeeling(words)) return holds(words, say.DOUBT) ? "doubt" : "keep";
  return holds(words, say.PRAISE) && contentBeside(words, say.PRAISE) <= 4 ? "keep" : undefined;
}

/** What is said of a finished video; undefined when the rules cannot tell. */
export function readReview(utterance: Utterance): Answer | undefined {
  const { said } = utterance;
  if (callsOff(said)) return "leave";
  if (SMALL_TALK.test(said) || OTHER_WISH.test(requestIn(utterance))) return "talk";
  if (HESITATION.test(said)) return "doubt";
  const meanings = spokenIn(utterance).map((clause) => meaningOf(clause, PROPOSAL.test(said)));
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
  if (SMALL_TALK.test(said)) return "talk";
  const clauses = spokenIn(utterance);
  // Without a video there is nothing to publish.
  const addsNothing = ({ words }: Clause) =>
    isOnlyFeeling(words) || (!hasClip && saysOnly(words, say.PUBLISH));
  if (clauses.length > 0 && clauses.every(addsNothing)) return "keep";

  const review = readReview(utterance);
  if (review === "redo") return "start";
  if (hasClip && (review === "publish" || review === "show")) return review;
  if (PROPOSAL.test(said)) return "change";
  if (QUESTION.test(said) && clauses.every(asks)) return "talk";
  // "My wallet" may be what the video is to show, but "open my wallet" is not.
  const isRequest = clauses.some((clause) => asks(clause) || clause.manner === "wish");
  return isRequest && OTHER_REQUEST.test(requestIn(utterance)) ? "talk" : "change";
}
