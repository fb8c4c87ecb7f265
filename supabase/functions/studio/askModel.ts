import { z } from "zod";
import { clipText } from "../_shared/clipText.ts";
import type { LanguageModelPort } from "../_shared/ports/languageModel.ts";
import { Refusal } from "../_shared/Refusal.ts";

/** A text of the model's that is not empty, made fit to be stored. */
export const modelText = (longest: number) =>
  z
    .string()
    .trim()
    .min(1)
    .transform((text) => clipText(text.replaceAll("\0", ""), longest));

type Question<Answer> = {
  instruction: string;
  brief: object;
  answer: z.ZodType<Answer>;
  replyTokens?: number;
};

/** The model's answer to a brief, as a JSON object of the given shape. Any other answer is refused. */
export async function askModel<Answer>(
  model: LanguageModelPort,
  { instruction, brief, answer, replyTokens }: Question<Answer>,
): Promise<Answer> {
  const reply = await model.complete({
    turns: [
      { role: "system", content: instruction },
      { role: "user", content: JSON.stringify(brief) },
    ],
    json: true,
    replyTokens,
  });
  try {
    return answer.parse(JSON.parse(reply));
  } catch {
    throw new Refusal("unusable_answer");
  }
}
