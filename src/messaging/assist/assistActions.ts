import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { pickText, type Text } from "@/core/language/text";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { prompts, refusals, texts } from "./texts";

const LONGEST_SHOWN = 400;
const SHOWN_MS = 15_000;

export type AssistAction = "optimize" | "translate" | "summarize" | "draft";

/** What the actions need of the conversation in which they run. */
export interface Assistant {
  ask: (prompt: Text, material: string) => Promise<string>;
  polishPrompt: Text;
  summaryPrompt: Text;
  summaryLines: () => string[];
  draft: () => Promise<string>;
}

async function rewrite(assistant: Assistant, prompt: Text, typed: string): Promise<string> {
  if (typed.trim()) return assistant.ask(prompt, typed);
  toast.info(pickText(texts.typeFirst));
  return "";
}

async function showSummary(assistant: Assistant): Promise<void> {
  const lines = assistant.summaryLines();
  if (lines.length === 0) return void toast.info(pickText(texts.noConversation));

  const summary = await assistant.ask(assistant.summaryPrompt, lines.join("\n"));
  toast.success(pickText(texts.summary), {
    description: firstCharacters(summary, LONGEST_SHOWN),
    descriptionClassName: "whitespace-pre-line",
    duration: SHOWN_MS,
  });
}

/** For an answer that comes after its user has typed on or sent the text: it takes the place of nothing unasked. */
export function offerAnswer(text: string, onAccept: () => void): void {
  toast.info(pickText(texts.answerReady), {
    description: firstCharacters(text, LONGEST_SHOWN),
    duration: SHOWN_MS,
    action: { label: pickText(texts.useAnswer), onClick: onAccept },
  });
}

/** For a text that an answer has taken the place of: a model may have left out half of it. */
export function offerUndo(onUndo: () => void): void {
  toast.info(pickText(texts.replaced), {
    duration: SHOWN_MS,
    action: { label: pickText(texts.undo), onClick: onUndo },
  });
}

/** Gives the composer's new text, or an empty one to leave it as it is. Never rejects. */
export async function runAssistAction(
  action: AssistAction,
  assistant: Assistant,
  typed: string,
): Promise<string> {
  try {
    switch (action) {
      case "optimize":
        return await rewrite(assistant, assistant.polishPrompt, typed);
      case "translate":
        return await rewrite(assistant, prompts.translate, typed);
      case "draft":
        return await assistant.draft();
      case "summarize":
        await showSummary(assistant);
        return "";
    }
  } catch (error) {
    toast.error(pickText(texts.failed), { description: explainFailure(error, refusals) });
    return "";
  }
}
