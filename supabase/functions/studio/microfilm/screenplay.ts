/*
 * Turns a film brief into a story and then into timed shots, with one model call for each. The
 * story from the first call goes whole into the brief of the second, together with the frame and
 * the list of shot lengths. The model supplies only words, while durations are computed here and
 * attached to its shots by position. Nothing is stored, and a failed call rejects the returned
 * promise.
 */
import { z } from "zod";
import { BGM_TRACKS } from "../../_shared/catalogues/musicTracks.ts";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";
import { askModel, listNamed, modelText, usableOnly } from "../askModel.ts";

export const NO_MUSIC = "none";

export const STORY_INSTRUCTION = `You write micro-films. The user's message is JSON: one sentence to develop or a \
full story to keep to, the wish in the user's own words, and the film's length in seconds. Answer with one JSON \
object, in the language of the input:
- title
- logline: one sentence
- synopsis: the story from beginning to end, told in pictures, without dialogue
- characters: how each one looks, in one text
- music: the one that suits it of ${BGM_TRACKS.map(({ key }) => key).join(", ")}, or ${NO_MUSIC} if the wish wants none`;

export const SHOTLIST_INSTRUCTION = `You break a story into shots. The user's message is JSON: the story, the frame \
and each shot's length in seconds. Answer with one JSON object whose "shots" has exactly one entry for each length:
- scene: a few words in the story's language
- prompt: for a text-to-video model, in English. Each shot is made alone, so describe the characters in full every time.`;

const LONGEST_SHOT_SECONDS = 10;

/**
 * Only characters and music have a fallback: if either is unusable it becomes an empty string and
 * the story still counts. Title, logline and synopsis have none here.
 */
const storySchema = z.object({
  title: modelText(100),
  logline: modelText(300),
  synopsis: modelText(6000),
  characters: modelText(2000).catch(""),
  music: modelText(32).catch(""),
});
const sceneSchema = z.object({ scene: modelText(300), prompt: modelText(1500) });

export type Story = z.infer<typeof storySchema>;
export type Shot = z.infer<typeof sceneSchema> & { duration: number };

export type StoryBrief = {
  input_type: "one_sentence" | "full_story";
  input_text: string;
  wish?: string;
  target_duration: number;
};
export type ShotlistBrief = { story: Story; aspect_ratio: string; lengths: number[] };

export const writeStory = (model: LanguageModelPort, brief: StoryBrief): Promise<Story> =>
  askModel(model, { instruction: STORY_INSTRUCTION, brief, answer: storySchema, replyTokens: 4000 });

/** Full-length shots, and a shorter one for the rest. */
const shotLengths = (total: number) =>
  Array.from({ length: Math.ceil(total / LONGEST_SHOT_SECONDS) }, (_, index) =>
    Math.min(LONGEST_SHOT_SECONDS, total - index * LONGEST_SHOT_SECONDS),
  );

/** The lengths are set here and not by the model, so they add up. A film with a few shots less is shorter. */
export async function writeShots(
  model: LanguageModelPort,
  story: Story,
  film: { target_duration: number; aspect_ratio: string },
): Promise<Shot[]> {
  // A target of 25 seconds gives 10, 10 and 5.
  const lengths = shotLengths(film.target_duration);
  const brief: ShotlistBrief = { story, aspect_ratio: film.aspect_ratio, lengths };
  const { shots } = await askModel(model, {
    instruction: SHOTLIST_INSTRUCTION,
    brief,
    answer: z.preprocess(
      listNamed("shots"),
      z.object({
        shots: usableOnly(sceneSchema).refine(({ length }) => length >= 0.75 * lengths.length),
      }),
    ),
    // Stricter than the schema, which accepts three quarters of the shots. For a 60-second film, 6
    // lengths need at least 4.5 shots, so 5 pass the schema but are not whole.
    isWhole: ({ shots }) => shots.length >= lengths.length,
    replyTokens: 1000 + 300 * lengths.length,
  });
  // Surplus shots are cut off, so each index has a length and the 0 is not reached. With 5 shots
  // for 6 lengths of 10 seconds, the film lasts 50.
  return shots.slice(0, lengths.length).map((scene, index) => ({ ...scene, duration: lengths[index] ?? 0 }));
}
