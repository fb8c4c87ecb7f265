/*
 * Fits the general assist bar to one outside thread: the prompts name the platform, the summary is
 * made from the thread, and a draft is asked for by the id of the contact's latest message.
 */
import { toast } from "sonner";
import { unwrap } from "@/core/backend/outcome";
import { pickText } from "@/core/language/text";
import { askAssistant } from "../../assist/api";
import type { Assistant } from "../../assist/assistActions";
import { prompts, texts } from "../../assist/texts";
import { linesByDay } from "../../assist/transcript";
import { suggestReply } from "../api";
import type { OutsideEntry } from "../entries";
import type { OutsidePlatform } from "../platforms";

/** The assist bar's side in an outside thread. A draft answers the contact's latest message alone. */
export function threadAssistant(
  { label }: OutsidePlatform,
  thread: OutsideEntry[],
  lastInbound: OutsideEntry | undefined,
): Assistant {
  return {
    ask: askAssistant,
    polishPrompt: prompts.polishOutside(label),
    summaryPrompt: prompts.summarizeOutside(label),
    // Names the speaker on each line, as in “TA: question” and “我: answer”.
    summaryLines: () => linesByDay(thread, ({ kind, text }) => `${kind === "in" ? "TA" : "我"}: ${text}`),
    async draft() {
      if (lastInbound) return (await unwrap(suggestReply(lastInbound.id))).draft ?? "";
      // With nothing to answer, a toast explains the empty draft.
      toast.info(pickText(texts.noInbound));
      return "";
    },
  };
}
