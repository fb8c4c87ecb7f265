import { unwrap } from "@/core/backend/outcome";
import { newestMessages } from "../api";
import { BUY_NUMBER_PATTERN, ELEVEN_DIGITS_PATTERN } from "../patterns";
import { reply, type Send } from "../sendContext";
import { texts } from "../texts";

const CONTEXT_ROWS = 30;

/** "Buy it" means the number that was mentioned last. Without one, the assistant asks. */
export async function resolveNumberToBuy(send: Send): Promise<boolean> {
  const text = send.text.trim();
  if (!BUY_NUMBER_PATTERN.test(text) || ELEVEN_DIGITS_PATTERN.test(text)) return false;
  // "I want to buy Quon" is about no number: the dispatcher leads it to the purchase page.
  if (/quon/i.test(text)) return false;

  send.setThinking(true);
  const rows = await unwrap(newestMessages(send, CONTEXT_ROWS));
  // The question itself holds an example number, which nobody wants to buy.
  const question = Object.values(texts.whichNumber);
  const [number] = rows.flatMap(({ content }) =>
    content && !question.includes(content) ? (ELEVEN_DIGITS_PATTERN.exec(content)?.[0] ?? []) : [],
  );

  if (!number) {
    await reply(send, texts.whichNumber);
    return true;
  }
  send.dispatchText = `${text}（号码 ${number}）`;
  return false;
}
