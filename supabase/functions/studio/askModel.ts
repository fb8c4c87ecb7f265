import { z } from "zod";
import { clipText } from "../_shared/clipText.ts";
import { parseJson } from "../_shared/parseJson.ts";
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
  /** The code with which any other answer is refused. */
  refusal?: string;
};

/** The model's answer to a brief, as a JSON object of the given shape. */
export async function askModel<Answer>(
  model: LanguageModelPort,
  { instruction, brief, answer, replyTokens, refusal = "unusable_answer" }: Question<Answer>,
): Promise<Answer> {
  const reply = await model.complete({
    turns: [
      { role: "system", content: instruction },
      { role: "user", content: JSON.stringify(brief) },
    ],
    json: true,
    replyTokens,
  });
  const parsed = parseJson(reply, answer);
  if (parsed === null) throw new Refusal(refusal);
  return parsed;
}
