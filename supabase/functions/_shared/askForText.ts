import { z } from "zod";
import { askForJson } from "./askForJson.ts";
import type { LanguageModelPort, Prompt } from "./ports/languageModel.ts";

export const TEXT_FORM =
  'Whatever the text, answer with one JSON object: {"text": "<the text alone>"}. If you cannot or may not write it: {"text": null}.';

/** Strict, since what follows a quotation mark that the model forgot to escape is read as further keys. */
const answerSchema = z.strictObject({ text: z.string().trim().nullable() });

/**
 * A text that will stand for someone's words. What a model says beside it is none of it, as "Here you are:" or "I'm
 * sorry, I can't help with that", and one that was cut off does not count. Null when there is none.
 */
export async function askForText(model: LanguageModelPort, prompt: Prompt): Promise<string | null> {
  const turns = prompt.turns.map((turn, index) =>
    index === 0 ? { ...turn, content: `${turn.content}\n${TEXT_FORM}` } : turn,
  );
  const answer = await askForJson(model, { ...prompt, turns }, answerSchema);
  return answer?.text || null;
}
