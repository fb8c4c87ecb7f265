/*
 * Answers texts sent during a drafting microfilm task with a hint, and takes them even when the
 * hint is not repeated.
 */
import { serverNow } from "@/core/async/serverClock";
import { readLastAssistantLine } from "../api";
import { draftingTask, reply, type Send } from "../sendContext";
import { texts } from "../texts";

const REPEAT_AFTER_MS = 60_000;

/** A microfilm's story is typed into its panel, not into the chat. */
export async function hintAtMicrofilmPanel(send: Send): Promise<boolean> {
  if (!(await draftingTask(send, "microfilm"))) return false;

  const { data: last } = await readLastAssistantLine(send);
  // Compared with both languages, as the reader's may have changed; after 59 seconds it stays
  // silent, after 60 it repeats.
  const justHinted =
    last?.content &&
    Object.values(texts.microfilmHint).includes(last.content) &&
    serverNow() - Date.parse(last.created_at) < REPEAT_AFTER_MS;
  if (!justHinted) await reply(send, texts.microfilmHint);
  return true;
}
