import { Refusal } from "../Refusal.ts";

export type Turn = { role: "system" | "user" | "assistant"; content: string };

export type Prompt = {
  turns: Turn[];
  /** Asks for one JSON object. The caller still parses it, and copes with an empty one. */
  json?: boolean;
  /** Where the reply is cut off. For a long work, such as a script; the default suits a conversation. */
  replyTokens?: number;
  /** After how long a call fails. The default suits a long work. */
  patienceMs?: number;
};

export type LanguageModelPort = {
  complete(prompt: Prompt): Promise<string>;
  stream(prompt: Prompt): AsyncIterable<string>;
};

const LONGEST_PROMPT = 60_000;
const USUAL_REPLY_TOKENS = 2000;
export const MOST_REPLY_TOKENS = 16_000;

export const promptLength = (turns: Turn[]) => turns.reduce((sum, { content }) => sum + content.length, 0);

/** Bounds a prompt and its reply. The oldest turns are forgotten first; instructions and the last turn never. */
export function fitPrompt(prompt: Prompt) {
  let excess = promptLength(prompt.turns) - LONGEST_PROMPT;
  const turns = prompt.turns.filter(({ role, content }, index) => {
    if (excess <= 0 || role === "system" || index === prompt.turns.length - 1) return true;
    excess -= content.length;
    return false;
  });
  if (excess > 0) throw new Refusal("VALIDATION_ERROR", "This text is too long.");
  return {
    ...prompt,
    turns,
    replyTokens: Math.min(prompt.replyTokens ?? USUAL_REPLY_TOKENS, MOST_REPLY_TOKENS),
  };
}
