/*
 * Parses each question as a JSON brief and fills fixed templates from it, keeping no state, so the
 * same question gets the same answer. A single Han character anywhere in the deciding text makes
 * the wording Chinese; otherwise it is English. The briefs' types are not checked at run time, and
 * malformed JSON throws.
 */
import type { ShotlistBrief, StoryBrief } from "../../../supabase/functions/studio/microfilm/screenplay.ts";
import type { PromptBrief } from "../../../supabase/functions/studio/video/enhancePrompt.ts";
import type { ScriptBrief } from "../../../supabase/functions/studio/video/generateVoiceover.ts";

// What the language-model stand-in writes for videos. Each answer repeats its brief, so that a mark for the
// video stand-in, such as "[fail]", reaches it. A story that holds "[no story]" gets none.

const languageOf = (text: string) => (/\p{Script=Han}/u.test(text) ? "zh" : "en");

const narration = (topic: string) =>
  ({ en: `${topic}. A sample narration from the stand-in.`, zh: `${topic}。这是本地替身写的示例旁白。` })[
    languageOf(topic)
  ];

const BEATS = {
  en: ["Wide view", "Following the action", "Close-up", "A turn of events", "A quiet moment", "Pulling away"],
  zh: ["远景", "跟拍", "特写", "转折", "静默片刻", "镜头拉远"],
};

export function videoPrompt(question: string): object {
  const { draft_data }: PromptBrief = JSON.parse(question);
  const topic = String(draft_data.topic ?? "");
  if (!topic) return {};
  // Only an explicit false leaves the script out; a draft that lacks the field still gets one.
  return {
    video_prompt: `${draft_data.creative_brief || topic}. Soft light, a slow camera.`,
    voiceover_script: draft_data.voiceover_needed === false ? undefined : narration(topic),
  };
}

/**
 * The brief's lang counts only when the topic is empty: "Hello" with zh still gets English
 * narration.
 */
export function voiceoverScript(question: string): object {
  const { topic, lang }: ScriptBrief = JSON.parse(question);
  return { script: narration(topic || { en: "My video", zh: "我的视频" }[lang]) };
}

export function story(question: string): object {
  const { input_text }: StoryBrief = JSON.parse(question);
  if (input_text.includes("[no story]")) return {};
  // The title is the text up to its first comma or full stop: "A cat, lost at sea" gives "A cat".
  // Text that opens with such a mark would give an empty title, so it is used whole.
  return {
    title: input_text.split(/[,.，。]/)[0] || input_text,
    logline: { en: "A sample from the stand-in language model.", zh: "本地替身生成的示例故事。" }[
      languageOf(input_text)
    ],
    synopsis: input_text,
    music: "cinematic-hope",
  };
}

export function shotlist(question: string): object {
  const {
    story: { synopsis },
    lengths,
  }: ShotlistBrief = JSON.parse(question);
  const beats = BEATS[languageOf(synopsis)];
  // Only the number of lengths matters here, one shot for each. The six beats repeat, so a seventh
  // shot is a "Wide view" again.
  return {
    shots: lengths.map((_, index) => ({
      scene: beats[index % beats.length],
      prompt: `Shot ${index + 1}: ${synopsis}`,
    })),
  };
}
