import { toast } from "sonner";
import { currentUserId } from "@/core/auth/session";
import { explainFailure } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { checkCompliance } from "./api";
import { expressToLovedOne } from "./express/expressToLovedOne";
import { regenerateGiftVideo } from "./express/regenerateGiftVideo";
import { ownRow, type Posting, post, type Send, type SendStep } from "./sendContext";
import { answerCrisis } from "./steps/answerCrisis";
import { draftVideo } from "./steps/draftVideo";
import { hintAtMicrofilmPanel } from "./steps/hintAtMicrofilmPanel";
import { leaveTask } from "./steps/leaveTask";
import { storeIntentResult } from "./steps/storeIntentResult";
import { refusals, texts } from "./texts";

const REFUSAL_TOAST_MS = 6000;
const AWAY_TOAST_MS = 10_000;
const REFUSED_BY_ROW_RULE = "42501";
/**
 * There was no reply, or the database is too busy, took too long, gave way to another or can only be read. Neither the rules
 * nor the sender are at fault, so the same may go through later.
 */
const MAY_PASS = /^(|NETWORK_ERROR|25006|40001|40P01|53\d{3}|55P03|57014)$/;
/** An earlier attempt stored the message, whose row can no longer be read: a burn message that has been. */
const STORED_BUT_GONE = "PGRST116";

/** Tried in this order, until one has taken the text. What none takes is talk. */
const REQUEST_STEPS: SendStep[] = [
  answerCrisis,
  expressToLovedOne,
  regenerateGiftVideo,
  leaveTask,
  draftVideo,
  storeIntentResult,
  hintAtMicrofilmPanel,
];

/** "unsent" may have been stored all the same, and is safe to send again. */
export type Delivery = "stored" | "refused" | "unsent";

/** Tells why a text was not sent, and to whom once its sender has left the chat. */
function report({ language, chatName, isShown, openChat }: Posting, reason: string) {
  if (isShown()) return void toast.error(texts.notSent[language], { description: reason });
  toast.error(texts.notSentTo(chatName)[language], {
    description: reason,
    duration: AWAY_TOAST_MS,
    action: { label: texts.openChat[language], onClick: openChat },
  });
}

async function isRefused(send: Posting, check = checkCompliance(send)): Promise<boolean> {
  // A check that fails never holds a message back.
  const { data: decision } = await check;
  if (decision?.allow !== false || !decision.reply) return false;
  if (send.isShown()) toast(decision.reply, { icon: "💬", duration: REFUSAL_TOAST_MS });
  else report(send, decision.reply);
  return true;
}

/** Stores the user's text. One for other people is checked first, unless its `check` is under way already. */
export async function storeText(
  send: Posting,
  check?: ReturnType<typeof checkCompliance>,
): Promise<Delivery> {
  if (send.conv.kind !== "my_ai" && (await isRefused(send, check))) return "refused";

  const body = { ...ownRow(send), content: send.text, content_type: "text" as const };
  const { error } = await post(send, body, send.deadline);
  return error ? reportFailure(send, error) : "stored";
}

/** Tells why a message was not stored, and whether that may pass, unless an earlier attempt has stored it. */
export async function reportFailure(send: Posting, error: unknown): Promise<Delivery> {
  // Whoever has signed in since was refused in the sender's place, and must not hear of the message.
  if ((await currentUserId()) !== send.me) return "unsent";
  const code = failureCode(error) ?? "";
  if (code === STORED_BUT_GONE) return "stored";
  const words = { ...refusals, NETWORK_ERROR: texts.offline, [REFUSED_BY_ROW_RULE]: texts.notMember };
  report(send, explainFailure(error, words));
  return MAY_PASS.test(code) ? "unsent" : "refused";
}

/** Whether a stored text asked for something, which is done by the time this resolves. */
export async function takeRequest(send: Send): Promise<boolean> {
  for (const step of REQUEST_STEPS) if (await step(send)) return true;
  return false;
}

/** Tells that My AI could not answer, once for each question, however often that is tried. */
export function reportNoAnswer({ id, language }: Send, error: unknown, tryAgain: () => void) {
  console.error("[messaging/send] a step failed:", error);
  toast.error(texts.aiFailed[language], {
    id,
    description: explainFailure(error),
    action: { label: texts.tryAgain[language], onClick: tryAgain },
  });
}
