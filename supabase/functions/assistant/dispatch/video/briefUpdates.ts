import { recognise } from "../recognise.ts";
import { VIDEO } from "../taskKinds.ts";
import { asTyped, detailsAsTyped, type Utterance } from "../utterance.ts";
import { wishedTopic } from "../wishedTopic.ts";
import { isOnlyFeeling } from "./smallWords.ts";
import { type Draft, isOnlySetting, settingsIn } from "./videoBrief.ts";

export const NEW_VIDEO = /^(task|media)\.video\./;
const SUBJECT_AND_SCENE = [
  /^(.+?) (?:in|on|at) ((?:the|a|an|my) [^,.]+)/i,
  /^([^，]{1,20}?)在([^，]{1,20}?(?:上|里|边|中|下))/,
];

function topicFields(topic: string): Draft {
  const [, subject, scene] = SUBJECT_AND_SCENE.map((pattern) => pattern.exec(topic)).find(Boolean) ?? [];
  return subject && scene
    ? { topic, subject, subjects: [subject], scene, scene_keywords: [scene] }
    : { topic };
}

/** The part of a text that tells what the video is to show. */
function storyIn(utterance: Utterance): string {
  // "Make a video about dogs", said while one is planned, is no story but for the dogs.
  const words = NEW_VIDEO.test(recognise(utterance)?.intent ?? "")
    ? wishedTopic(VIDEO, utterance)
    : utterance.words;
  return (words ?? "")
    .split(/[,;。] ?|\. /)
    .filter((clause) => clause && !isOnlyFeeling(clause.toLowerCase()) && !isOnlySetting(clause))
    .join(utterance.chinese ? "，" : ", ");
}

/** What one message adds to a draft. The first description is the topic, and every one joins the brief. */
export function briefUpdates(utterance: Utterance, draft: Draft, story = storyIn(utterance)): Draft {
  const brief = typeof draft.creative_brief === "string" ? draft.creative_brief : "";
  return {
    ...(story && !draft.topic && detailsAsTyped(topicFields(story), utterance)),
    ...(story && { creative_brief: [brief, asTyped(story, utterance)].filter(Boolean).join("\n") }),
    ...settingsIn(utterance.words, draft),
  };
}
