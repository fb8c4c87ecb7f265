import { dispatchIntent } from "@/assistant/intents/dispatchIntent";
import { withTimeout } from "@/core/async/withTimeout";
import { unwrap } from "@/core/backend/outcome";
import { whenDone } from "@/core/intents/arrivals";
import { post, type Send } from "../sendContext";

const LONGEST_TASK_START_MS = 10_000;

/** A recognised request is answered with a card, which is drawn from its stored result. */
export async function storeIntentResult(send: Send): Promise<boolean> {
  send.setThinking(true);
  const result = await dispatchIntent(send.text, "myai_chat_detail", send.conv.id, send.id);
  if (!result) return false;
  // The next text may describe what this one starts, such as a video.
  const taskStart = result.result_type === "task_action" && send.isShown() && whenDone(result);
  await unwrap(post(send, { content_type: "intent", content: JSON.stringify(result) }));
  send.setThinking(false);
  if (taskStart) await withTimeout(taskStart, LONGEST_TASK_START_MS, undefined);
  return true;
}
