import { jsonrepair } from "jsonrepair";
import type { z } from "zod";
import { parseJson } from "./parseJson.ts";
import type { LanguageModelPort, Prompt } from "./ports/languageModel.ts";
import { Refusal } from "./Refusal.ts";

/** A hosted function is stopped after 150 s. */
const LONGEST_WAIT_MS = 120_000;
/** No model answers in less. */
const SHORTEST_WAIT_MS = 1000;
/** Words in braces, as in "fill in {name}", begin no object. */
const OBJECT_START = /\{\s*(?:["'}]|\w+\s*:)/;
/** The words behind an object may have braces too. */
const MOST_TRIES = 3;

/**
 * The JSON object in a language model's reply. It may stand in a code fence or between words, and may be cut off, which
 * costs only the last of its parts. Null when nothing in it is of this shape.
 */
export function parseAnswer<Answer>(reply: string, schema: z.ZodType<Answer>): Answer | null {
  const json = reply.slice(Math.max(0, reply.search(OBJECT_START)));
  let end = json.length;
  for (let tries = 0; tries < MOST_TRIES && end > 0; tries++) {
    end = json.lastIndexOf("}", end - 1);
    try {
      return parseJson(jsonrepair(json.slice(0, end + 1)), schema);
    } catch {
      // Not all of it is JSON.
    }
  }
  return null;
}

/**
 * The language model's answer as a JSON object. It is asked once more if it fails, or if the answer is of no use or not
 * `isWhole`, but never for longer than the prompt's patience. Null when no answer was of use.
 */
export async function askForJson<Answer>(
  model: LanguageModelPort,
  prompt: Prompt,
  schema: z.ZodType<Answer>,
  isWhole: (answer: Answer) => boolean = () => true,
): Promise<Answer | null> {
  const end = Date.now() + (prompt.patienceMs ?? LONGEST_WAIT_MS);
  const ask = async (patienceMs = prompt.patienceMs) =>
    parseAnswer(await model.complete({ ...prompt, json: true, patienceMs }), schema);

  const [first] = await Promise.allSettled([ask()]);
  const usable = first.status === "fulfilled" ? first.value : null;
  if (usable !== null && isWhole(usable)) return usable;
  const timeLeft = end - Date.now();
  const isFinal =
    first.status === "rejected" && first.reason instanceof Refusal && first.reason.code !== "UPSTREAM_ERROR";
  if (isFinal || timeLeft < SHORTEST_WAIT_MS) {
    if (first.status === "rejected") throw first.reason;
    return usable;
  }
  if (usable === null) return ask(timeLeft);
  const second = await ask(timeLeft).catch(() => null);
  return second !== null && isWhole(second) ? second : usable;
}
