import type { z } from "zod";
import { parseAnswer } from "../../_shared/askForJson.ts";
import type { LanguageModelPort } from "../../_shared/ports/languageModel.ts";

/** The conversation waits for the verdict, and must go on within two seconds. */
const PATIENCE_MS = 1800;

/** Has the language model sort a text that the rules left open. Null when it is missing, slow or of no use. */
export async function askInPassing<Verdict>(
  model: () => LanguageModelPort,
  instruction: string,
  text: string,
  verdict: z.ZodType<Verdict>,
): Promise<Verdict | null> {
  const patience = Promise.withResolvers<null>();
  const timer = setTimeout(patience.resolve, PATIENCE_MS, null);
  try {
    const turns = [
      { role: "system" as const, content: instruction },
      { role: "user" as const, content: text },
    ];
    const reply = await Promise.race([
      model().complete({ turns, json: true, replyTokens: 200 }),
      patience.promise,
    ]);
    return reply === null ? null : parseAnswer(reply, verdict);
  } catch {
    return null;
  } finally {
    clearTimeout(timer);
  }
}
