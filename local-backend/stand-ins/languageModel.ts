import { setTimeout as sleep } from "node:timers/promises";
import type { Sql } from "postgres";
import { TEXT_FORM } from "../../supabase/functions/_shared/askForText.ts";
import type { LanguageModelPort, Prompt } from "../../supabase/functions/_shared/ports/languageModel.ts";
import { TRIAGE_INSTRUCTION } from "../../supabase/functions/admin/feedbackTriage.ts";
import { DELEGATE_TASK } from "../../supabase/functions/letterloom/askDelegate.ts";
import { OUTLINE_INSTRUCTION } from "../../supabase/functions/studio/decks/outline.ts";
import {
  SHOTLIST_INSTRUCTION,
  STORY_INSTRUCTION,
} from "../../supabase/functions/studio/microfilm/screenplay.ts";
import { PROMPT_INSTRUCTION } from "../../supabase/functions/studio/video/enhancePrompt.ts";
import { SCRIPT_INSTRUCTION } from "../../supabase/functions/studio/video/generateVoiceover.ts";
import { deckOutline } from "./deckOutline.ts";
import { record } from "./records.ts";
import { shotlist, story, videoPrompt, voiceoverScript } from "./video/screenwriting.ts";

const PIECE_DELAY_MS = 60;

/** Answers to the JSON prompts that the stand-in knows, by the instruction with which they begin or end. */
const STRUCTURED = new Map<string | undefined, (question: string) => object>([
  [OUTLINE_INSTRUCTION, deckOutline],
  [PROMPT_INSTRUCTION, videoPrompt],
  [SCRIPT_INSTRUCTION, voiceoverScript],
  [STORY_INSTRUCTION, story],
  [SHOTLIST_INSTRUCTION, shotlist],
  [DELEGATE_TASK, () => ({ wants: "something else", decision: "answer", reply: "other" })],
  [TRIAGE_INSTRUCTION, () => ({ summary: "这是本地替身的分析；接入语言模型后才会真正分析。" })],
]);

function echo(question: string) {
  const heard = [...question].slice(-160).join("");
  return /\p{Script=Han}/u.test(question)
    ? `我收到了：“${heard}”。这是本地替身的回复；接入语言模型后，我就能真正回答你。`
    : `I heard: “${heard}”. This is a stand-in reply; connect a language model and I will really answer.`;
}

function answer({ turns, json }: Prompt) {
  const question = turns.findLast((turn) => turn.role === "user")?.content ?? "";
  if (!json) return echo(question);
  const instruction = turns[0]?.content;
  if (instruction?.endsWith(TEXT_FORM)) return JSON.stringify({ text: echo(question) });
  const structured = STRUCTURED.get(instruction) ?? STRUCTURED.get(question);
  return JSON.stringify(structured?.(question) ?? {});
}

/** Repeats the last thing that the user said, and says that it is a stand-in. */
export function languageModelStandIn(sql: Sql): LanguageModelPort {
  return {
    async complete(prompt) {
      await record(sql, "languageModel", prompt);
      return answer(prompt);
    },
    async *stream(prompt) {
      await record(sql, "languageModel", prompt);
      for (const piece of answer(prompt).match(/.{1,12}/gsu) ?? []) {
        yield piece;
        await sleep(PIECE_DELAY_MS);
      }
    },
  };
}
