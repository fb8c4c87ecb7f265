import { pickText } from "@/core/language/text";
import type { OpenChat } from "../chat/openChat";
import type { Timeline } from "../chat/timeline/timeline";
import { askAssistant } from "./api";
import type { Assistant } from "./assistActions";
import { prompts, texts } from "./texts";
import { transcriptLines } from "./transcript";

const SUMMARY_MESSAGES = 80;
const DRAFT_MESSAGES = 30;

/** The assist bar's side in a chat. It reads the timeline when an action runs, and so need not follow it. */
export function chatAssistant({ members, me }: OpenChat, timeline: Timeline): Assistant {
  const ask: Assistant["ask"] = (prompt, material) =>
    askAssistant(prompt, material, { skip_platform_qa: true });

  function lastLines(count: number) {
    const names = new Map(members.map(({ user_id, display_name }) => [user_id, display_name]));
    names.set(me, pickText(texts.me));
    return transcriptLines(timeline.get(), names, count);
  }

  return {
    ask,
    polishPrompt: prompts.polish,
    summaryPrompt: prompts.summarize,
    summaryLines: () => lastLines(SUMMARY_MESSAGES),
    draft: () => ask(prompts.draft, lastLines(DRAFT_MESSAGES).join("\n")),
  };
}
