import { helpInCrisis } from "../../../_shared/catalogues/crisis.ts";
import type { LanguageModelPort } from "../../../_shared/ports/languageModel.ts";
import { bestMatch } from "../cue.ts";
import { making } from "../rules/creation.ts";
import { inCommonWords } from "../spelling.ts";
import { TASK_KINDS, type TaskKind, VIDEO } from "../taskKinds.ts";
import { detailsAsTyped, readUtterance, type Utterance } from "../utterance.ts";
import { draftOfWish, wishedTopic } from "../wishedTopic.ts";
import { holds } from "../words.ts";
import { readPlan, readReview, speaksOnlyOf } from "./answers.ts";
import { askAboutVideo } from "./askAboutVideo.ts";
import { briefUpdates } from "./briefUpdates.ts";
import { texts } from "./texts.ts";
import type { Draft } from "./videoBrief.ts";
import { CONTINUE, DOUBT, MUSIC, PRAISE, START, VOICE } from "./vocabulary.ts";

const FINISHED = ["reviewing", "publishing", "done"];
const untold = { en: "", zh: "" };

/** Only the bare request counts: "make a cake for a film" may well describe the video. */
const OTHER_TASKS = TASK_KINDS.filter((kind) => kind !== VIDEO).map((kind) => ({
  ...kind,
  asked: making(kind),
}));

const switchActions = (kind: TaskKind, utterance: Utterance) => [
  {
    id: "switch_task",
    label_cn: "切换任务",
    label_en: "Switch task",
    action: "switch_task",
    task_type: kind.type,
    draft_data: detailsAsTyped(draftOfWish(wishedTopic(kind, utterance), utterance), utterance),
  },
  { id: "keep_video", label_cn: "继续做视频", label_en: "Keep the video", action: "dismiss" },
];

const hasSubject = ({ topic, prompt, purpose, creative_brief, user_materials }: Draft) =>
  [topic, prompt, purpose, creative_brief].some(Boolean) ||
  (Array.isArray(user_materials) && user_materials.length > 0);

/**
 * What the text wants. The language model reads what the rules leave open, if there is one. Once a clip is
 * ordered, whoever wishes for a picture or slides no longer describes the video.
 */
async function read(
  utterance: Utterance,
  isOrdered: boolean,
  { topic, creative_brief, result_url }: Draft,
  model?: () => LanguageModelPort,
) {
  const byRules = isOrdered
    ? readReview(utterance, inCommonWords(`${topic} ${creative_brief}`))
    : readPlan(utterance, Boolean(result_url));
  // With nothing to change, "start" may ask for another version.
  if (isOrdered && !byRules && START.test(utterance.said)) return { answer: "redo" as const, isGuess: true };
  const isOpen = isOrdered ? byRules === undefined : byRules === "change";
  const guess = isOpen && model && (await askAboutVideo(model, utterance, isOrdered));
  return guess || { answer: byRules ?? "doubt", isGuess: false };
}

/**
 * One turn of the conversation in which a video is planned and reviewed. The client stores what changes. A text that
 * is not understood changes nothing.
 */
export async function answerVideoTask(
  message: string,
  phase = "discovering",
  draft: Draft = {},
  model?: () => LanguageModelPort,
) {
  const utterance = readUtterance(message);
  const isFinished = FINISHED.includes(phase);
  const say = (reply: { en: string; zh: string }, next_phase = phase, draft_data_updates: Draft = {}) => ({
    reply_to_user: utterance.chinese ? reply.zh : reply.en,
    next_phase,
    draft_data_updates,
    task_mismatch: false,
  });

  const help = helpInCrisis(message);
  if (help) return say({ en: help, zh: help });

  const otherTask = !isFinished && OTHER_TASKS.find(({ asked }) => bestMatch(asked, utterance));
  if (otherTask) {
    return {
      ...say(texts.otherTask(otherTask)),
      task_mismatch: true,
      inline_actions: switchActions(otherTask, utterance),
    };
  }

  if (phase === "paused" && CONTINUE.test(utterance.said)) return say(texts.goingOn, "generating");

  const isAtWork = phase === "generating" || phase === "paused";
  const isOrdered = isFinished || isAtWork;
  const { answer, isGuess, story, settings } = await read(utterance, isOrdered, draft, model);
  // A clip that is being made is paid for, and no guess may end it.
  if (answer === "leave" && !(isAtWork && isGuess)) return { ...say(untold), leaves_task: true };
  if (answer === "talk") return { ...say(untold), other_request: true };
  if (phase === "generating") return say(texts.stillGenerating);
  if (phase === "paused") return say(texts.paused);

  const updates = { ...briefUpdates(utterance, draft, story), ...settings };
  // Another clip would have the same music. The review has the list.
  const isUnhappy = answer === "change" || answer === "doubt";
  // "There is no music" asks for some.
  const choosesMusic = updates.music_type === "none" ? draft.music_url : updates.music_type;
  if (isFinished && isUnhappy && !choosesMusic && speaksOnlyOf(MUSIC, utterance))
    return say(texts.pickMusic, "reviewing");

  // "Put some music in" names no kind, and is no story either. "I'm happy with the music" wishes for nothing.
  const hasMusic = updates.music_type || (draft.music_type && draft.music_type !== "none");
  const words = utterance.words.toLowerCase();
  const wishesForMusic =
    !hasMusic && !holds(words, DOUBT) && !holds(words, PRAISE) && speaksOnlyOf(MUSIC, utterance);
  if (!isFinished && answer === "change" && hasSubject(draft) && wishesForMusic)
    return say(texts.revised, "planning", { music_type: "any" });

  const ask = hasSubject(draft) ? texts.ready : texts.askTopic;
  switch (answer) {
    case "publish":
      return say(texts.publishing, "publishing");
    case "show":
      return say(texts.shown, "reviewing");
    case "redo":
      return isGuess ? say(texts.askRedo) : say(texts.redoing, "generating", { result_url: null });
    case "start":
      return hasSubject(draft) && !isGuess ? say(untold, "generating") : say(ask);
    case "keep":
      return isFinished ? say(texts.done, "done") : say(ask);
    case "doubt":
      return say(texts.whatToChange);
  }

  const { topic, voiceover_needed } = updates;
  if (Object.keys(updates).length === 0) return say(isFinished ? texts.whatToChange : ask);
  // Music is mixed into the clip that there is.
  if (isFinished && Object.keys(updates).join() === "music_type")
    return say(texts.musicChanged, "reviewing", updates);
  // So is a voice, which the review has a button for.
  if (isFinished && voiceover_needed !== undefined && speaksOnlyOf(VOICE, utterance))
    return say(texts.pickVoice, "reviewing", { voiceover_needed });
  if (isFinished) return say(texts.changed, "planning", updates);
  if (topic) return say(texts.planned(String(topic)), "planning", updates);
  return draft.topic ? say(texts.revised, "planning", updates) : say(texts.notedAskTopic, phase, updates);
}
