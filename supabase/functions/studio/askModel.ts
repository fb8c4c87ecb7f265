import { z } from "zod";
import { askForJson } from "../_shared/askForJson.ts";
import { clipSentences } from "../_shared/clipText.ts";
import type { LanguageModelPort } from "../_shared/ports/languageModel.ts";
import { Refusal } from "../_shared/Refusal.ts";

/** A text of the model's that is not empty, made fit to be stored. */
export const modelText = (longest: number) =>
  z
    .string()
    .trim()
    .min(1)
    .transform((text) => clipSentences(text, longest));

/** A list without the entries that are not of this shape. */
export const usableOnly = <Entry>(entry: z.ZodType<Entry>) =>
  z.array(z.unknown()).transform((list) => list.flatMap((each) => entry.safeParse(each).data ?? []));

/** Some models answer with the list alone, where an object was to hold it under this name. */
export const listNamed =
  (name: string) =>
  (answer: unknown): unknown =>
    Array.isArray(answer) ? { [name]: answer } : answer;

type Question<Answer> = {
  instruction: string;
  brief: object;
  answer: z.ZodType<Answer>;
  /** Whether the answer holds all that was asked for. The model is given a second chance, and then it is taken as it is. */
  isWhole?: (answer: Answer) => boolean;
  replyTokens?: number;
  /** The code with which any other answer is refused. */
  refusal?: string;
};

/** The model's answer to a brief, as a JSON object of the given shape. */
export async function askModel<Answer>(
  model: LanguageModelPort,
  { instruction, brief, answer, isWhole, replyTokens, refusal = "unusable_answer" }: Question<Answer>,
): Promise<Answer> {
  const turns = [
    { role: "system" as const, content: instruction },
    { role: "user" as const, content: JSON.stringify(brief) },
  ];
  const found = await askForJson(model, { turns, replyTokens }, answer, isWhole);
  if (found === null) throw new Refusal(refusal);
  return found;
}
