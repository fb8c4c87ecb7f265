import { dispatchIntent } from "@/assistant/intents/dispatchIntent";
import { unwrap } from "@/core/backend/outcome";
import { post, type Send } from "../sendContext";

/** A recognised request is answered with a card, which is drawn from its stored result. */
export async function storeIntentResult(send: Send): Promise<boolean> {
  send.setThinking(true);
  const result = await dispatchIntent(send.text, "myai_chat_detail", send.conv.id);
  if (result) await unwrap(post(send, { content_type: "intent", content: JSON.stringify(result) }));
  return result !== null;
}
