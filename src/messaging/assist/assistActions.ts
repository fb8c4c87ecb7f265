import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { pickText, type Text } from "@/core/language/text";
import { firstCharacters } from "@/platform/text/firstCharacters";
import { prompts, texts } from "./texts";

const SUMMARY_LENGTH = 400;
const SUMMARY_SHOWN_MS = 15_000;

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
    description: firstCharacters(summary, SUMMARY_LENGTH),
    descriptionClassName: "whitespace-pre-line",
    duration: SUMMARY_SHOWN_MS,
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
    toast.error(pickText(texts.failed), { description: explainFailure(error) });
    return "";
  }
}
