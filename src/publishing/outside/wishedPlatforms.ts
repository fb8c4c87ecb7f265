import * as z from "zod/mini";
import { optionalText } from "@/platform/text/optionalText";
import { MORE_PLATFORMS, type PlatformId } from "@/posts/outside/platforms";

const draftSchema = z.catch(
  z.object({
    publish_words: optionalText,
    wish: z.catch(z.object({ words: optionalText }), {}),
    creative_brief: optionalText,
  }),
  { wish: {} },
);

/** "Threads" is also a word. */
const nameOf = (id: PlatformId) => (id === "threads" ? /\bThreads\b/ : new RegExp(id, "i"));

/** Where the user of a creation task has said that it shall go, last of all or else at first. */
export function wishedPlatforms(draftData: unknown): PlatformId[] {
  const { publish_words, wish, creative_brief } = draftSchema.parse(draftData);
  for (const words of [publish_words, creative_brief, wish.words]) {
    const named = MORE_PLATFORMS.filter(({ id }) => words && nameOf(id).test(words));
    if (named.length > 0) return named.map(({ id }) => id);
  }
  return ["youtube"];
}
