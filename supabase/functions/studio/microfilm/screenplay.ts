import { z } from "zod";
import { BGM_TRACKS } from "../../_shared/catalogues/musicTracks.ts";
import { LONGEST } from "../../_shared/catalogues/textLimits.ts";
import { userFunction } from "../../_shared/serverFunction.ts";
import { askModel, modelText } from "../askModel.ts";
import { LONGEST_FILM_SECONDS, shotLengths, shotSchema } from "./shotlist.ts";

export const STORY_INSTRUCTION = `You write micro-films. The user's message is JSON: one sentence to develop or a \
full story to keep to, and the film's length in seconds. Answer with one JSON object, in the language of the input:
- title
- logline: one sentence
- synopsis: the story from beginning to end, told in pictures, without dialogue
- characters: how each one looks, in one text
- music: the one that suits it of ${BGM_TRACKS.map(({ key }) => key).join(", ")}`;

export const SHOTLIST_INSTRUCTION = `You break a story into shots. The user's message is JSON: the story, the frame \
and each shot's length in seconds. Answer with one JSON object whose "shots" has exactly one entry for each length:
- scene: a few words in the story's language
- prompt: for a text-to-video model, in English. Each shot is made alone, so describe the characters in full every time.`;

const LIMIT = { calls: 30, seconds: 3600 };
const target_duration = z.int().min(1).max(LONGEST_FILM_SECONDS);

const storySchema = z.object({
  title: modelText(100),
  logline: modelText(300),
  synopsis: modelText(6000),
  characters: modelText(2000).catch(""),
  music: modelText(32).catch(""),
});

const storyBrief = z.object({
  input_type: z.enum(["one_sentence", "full_story"]),
  input_text: z.string().trim().min(1).max(LONGEST.microfilm_projects.input_text),
  target_duration,
});
export type StoryBrief = z.infer<typeof storyBrief>;
export type ShotlistBrief = { story: z.infer<typeof storySchema>; aspect_ratio: string; lengths: number[] };

export const generateStory = userFunction({
  name: "generate-story",
  input: storyBrief,
  rateLimit: LIMIT,
  async handle({ input, port }) {
    const question = { instruction: STORY_INSTRUCTION, brief: input, answer: storySchema, replyTokens: 4000 };
    return { story: await askModel(port("languageModel"), question) };
  },
});

/** The lengths are set here and not by the model, so they always add up. */
export const storyToShotlist = userFunction({
  name: "story-to-shotlist",
  input: z.object({
    story_data: storySchema,
    target_duration,
    aspect_ratio: z.enum(["9:16", "16:9", "1:1"]),
    max_clip_duration: z.int().min(5).max(10).default(10),
  }),
  rateLimit: LIMIT,
  async handle({ input, port }) {
    const lengths = shotLengths(input.target_duration, input.max_clip_duration);
    const brief: ShotlistBrief = { story: input.story_data, aspect_ratio: input.aspect_ratio, lengths };
    const { shots } = await askModel(port("languageModel"), {
      instruction: SHOTLIST_INSTRUCTION,
      brief,
      answer: z.object({ shots: z.array(shotSchema.omit({ duration: true })).min(lengths.length) }),
      replyTokens: 1000 + 300 * lengths.length,
    });
    return { shotlist: lengths.map((duration, index) => ({ ...shots[index], duration })) };
  },
});
