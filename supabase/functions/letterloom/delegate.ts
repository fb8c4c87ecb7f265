import type { Sql } from "postgres";
import type { Context } from "../_shared/serverFunction.ts";
import { askDelegate } from "./askDelegate.ts";
import type { OpenThread } from "./openThread.ts";
import { knownToRecipient, replyTo } from "./replyTo.ts";
import { claimAnswer, type Work } from "./workQueue.ts";

/** Whether the delegate may answer the mail at this moment. One that got an answer or a successor is left alone. */
export async function mayAnswer(sql: Sql, work: Work, { mails }: OpenThread) {
  if (mails.at(-1)?.id !== work.gmail_message_id) return false;
  const terms = await claimAnswer(sql, work);
  if (!terms) return false;
  // It brings the number words of fifty languages.
  const { keepsTo } = await import("./delegateRules.ts");
  return keepsTo(terms, mails);
}

/** Whether the delegate has answered the mail: also in a run that died before it could note it. */
function hasAnswer({ mails }: OpenThread, work: Work) {
  const later = mails.slice(mails.findIndex(({ id }) => id === work.gmail_message_id) + 1);
  return later.some(({ isOutgoing, isAutomatic }) => isOutgoing && isAutomatic);
}

/** Answers a mail, unless the model or the rules leave it to the owner, or the permission is gone. */
export async function answerMail(
  { sql, port }: Context,
  work: Work,
  read: () => Promise<OpenThread>,
): Promise<"answered" | "held" | "dropped"> {
  const thread = await read();
  if (hasAnswer(thread, work)) return "answered";
  const answered = thread.mails.at(-1);
  if (!answered || !(await mayAnswer(sql, work, thread))) return "dropped";

  const text = await askDelegate(port("languageModel"), knownToRecipient(thread.mails, answered));
  if (!text) return "held";

  // The model may have taken minutes, in which the owner has answered or thought better of it.
  const latest = await read();
  if (!(await mayAnswer(sql, work, latest))) return "dropped";
  await port("gmail").sendReply({ ...replyTo(latest, answered, text), isAutomatic: true });
  return "answered";
}
