import { dispatchIntent } from "@/assistant/intents/dispatchIntent";
import { withTimeout } from "@/core/async/withTimeout";
import { unwrap } from "@/core/backend/outcome";
import { whenDone } from "@/core/intents/arrivals";
import { firstText, type IntentResult, paramsOf } from "@/core/intents/intentResult";
import { isWrittenInChat, meansTextAbove } from "../../chat/list/writtenPost";
import { readPostBegun } from "../api";
import { activeTask, post, type Send } from "../sendContext";

const LONGEST_TASK_START_MS = 10_000;

/** The same whenever a text is tried again, such as after a reload, so that it gets no second card. */
const cardIdOf = (textId: string) => [...textId.replaceAll("-", "")].reverse().join("");

/**
 * Whoever is asked what their post is to be about may say "write a blog post about bees", and then "publish it to my
 * blog". The first is written, the second has its button, and neither is offered as a task.
 */
async function tellsOfPost(send: Send, wish: IntentResult): Promise<boolean> {
  const type = firstText(wish.result, "task_type");
  const isSuch = firstText(paramsOf(wish), "topic") || meansTextAbove(send.text);
  if (wish.result_type !== "task_confirmation" || !isSuch || !type || !isWrittenInChat(type)) return false;
  return activeTask(send)?.task_type === type || (await readPostBegun(send)) === type;
}

/** A recognised request is answered with a card, which is drawn from its stored result. */
export async function storeIntentResult(send: Send): Promise<boolean> {
  send.setThinking(true);
  const result = await dispatchIntent(send.text, "myai_chat_detail", {
    sessionId: send.conv.id,
    messageId: send.id,
  });
  if (!result || (await tellsOfPost(send, result))) return false;
  // The next text may describe what this one starts, such as a video.
  const taskStart = result.result_type === "task_action" && send.isShown() && whenDone(result);
  const content = JSON.stringify(result);
  const card = await unwrap(post(send, { id: cardIdOf(send.id), content_type: "intent", content }));
  send.setThinking(false);
  if (taskStart && card.content === content) await withTimeout(taskStart, LONGEST_TASK_START_MS, undefined);
  return true;
}
