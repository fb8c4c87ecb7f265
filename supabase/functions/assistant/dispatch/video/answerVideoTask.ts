import { bestMatch } from "../cue.ts";
import { recognise } from "../recognise.ts";
import { making } from "../rules/creation.ts";
import { TASK_KINDS, VIDEO } from "../taskKinds.ts";
import { readUtterance, type Utterance } from "../utterance.ts";
import { texts } from "./texts.ts";
import { briefUpdates, type Draft } from "./videoBrief.ts";

const PUBLISH =
  /^((好的?|可以|满意),?)?(发布|发出去|分享)(它|视频)?$|^((yes|great|good),? )?(publish|post|share)( it| this| the video)?$/i;
const REDO =
  /^(不满意,?)?(重做|重来|重新(生成|做|制作)|再(做|来)一[版次个遍])$|^(redo|regenerate|try again|do it again)( it)?$/i;
const FINISHED =
  /^(完成|很?满意|就这样|很好|不错|太?棒|(多|非常)?[谢感]谢你?|多谢)[了啦]?$|^(done|finished|perfect|great|nice|awesome|looks good|i (like|love) it|(many )?thanks( a lot| so much)?|thank you( (so|very) much)?)$/i;
const SMALL_TALK =
  /^(你好|[早晚]安|早上好|晚上好|哈+)$|^(hi|hello|hey|good (morning|evening|night)|(ha)+|lol)$/i;

const DRAFTING = ["discovering", "planning"];
/** What no change of a video can be taken for, as "make it dark" can be for the theme. */
const OTHER_REQUEST = /^(wallet|page|vip|document|assets|platform|enterprise|admin)\./;
/** How a question begins that proposes a change: "Could the cat wear a hat?" */
const PROPOSAL = /^((can|could|will|would|should|shall|may|why not|(what|how) (about|if))\b|再?[换改加减])/i;
const untold = { en: "", zh: "" };

/** Only the bare request counts: "make a cake for a film" may well describe the video. */
const OTHER_TASKS = TASK_KINDS.filter((kind) => kind !== VIDEO).map((kind) => ({
  ...kind,
  asked: making(kind),
}));

const switchActions = (task_type: string) => [
  { id: "switch_task", label_cn: "切换任务", label_en: "Switch task", action: "switch_task", task_type },
  { id: "keep_video", label_cn: "继续做视频", label_en: "Keep the video", action: "dismiss" },
];

function isAboutOtherThings(utterance: Utterance, phase: string) {
  const { said, words, clauses } = utterance;
  const asks = ({ manner }: (typeof clauses)[number]) => manner === "question" || manner === "howTo";
  const isRequest = OTHER_REQUEST.test(recognise(utterance)?.intent ?? "");
  const proposes = PROPOSAL.test(said);
  // "My wallet" may be what the video is to show, but "open my wallet" is not.
  if (DRAFTING.includes(phase))
    return isRequest && !proposes && clauses.some((clause) => asks(clause) || clause.manner === "wish");
  // A finished video may stand in the chat for days, and its owner speaks of other things meanwhile.
  return isRequest || SMALL_TALK.test(words) || (clauses.length > 0 && clauses.every(asks) && !proposes);
}

/** One turn of the conversation in which a video is drafted and reviewed. The client stores what changes. */
export function answerVideoTask(message: string, phase = "discovering", draft: Draft = {}) {
  const utterance = readUtterance(message);
  const { words, chinese } = utterance;
  const answer = (reply: { en: string; zh: string }, next_phase = phase, draft_data_updates: Draft = {}) => ({
    reply_to_user: chinese ? reply.zh : reply.en,
    next_phase,
    draft_data_updates,
    task_mismatch: false,
  });

  const otherTask = OTHER_TASKS.find(({ asked }) => bestMatch(asked, utterance));
  if (otherTask) {
    return {
      ...answer(texts.otherTask(otherTask)),
      task_mismatch: true,
      inline_actions: switchActions(otherTask.type),
    };
  }
  if (["reviewing", "publishing", "done"].includes(phase)) {
    if (PUBLISH.test(words)) return answer(texts.publishing, "publishing");
    if (FINISHED.test(words)) return answer(texts.done, "done");
    if (REDO.test(words)) return answer(texts.redoing, "generating", { result_url: null });
  }
  if (isAboutOtherThings(utterance, phase)) return { ...answer(untold), other_request: true };
  if (phase === "generating") return answer(texts.stillGenerating);
  if (phase === "paused") return answer(texts.paused);

  const updates = briefUpdates(message, draft);
  if (updates.topic) return answer(texts.planned(String(updates.topic)), "planning", updates);
  return draft.topic
    ? answer(texts.revised, "planning", updates)
    : answer(texts.askTopic, "discovering", updates);
}
