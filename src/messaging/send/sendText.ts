import { toast } from "sonner";
import { explainFailure } from "@/core/backend/explainFailure";
import { BURN_TTL_SECONDS } from "@/core/chat/conventions";
import { checkCompliance } from "./api";
import { expressToLovedOne } from "./express/expressToLovedOne";
import { regenerateGiftVideo } from "./express/regenerateGiftVideo";
import { type MessageBody, post, type Send, type SendStep } from "./sendContext";
import { draftVideo } from "./steps/draftVideo";
import { hintAtMicrofilmPanel } from "./steps/hintAtMicrofilmPanel";
import { leaveTask } from "./steps/leaveTask";
import { storeIntentResult } from "./steps/storeIntentResult";
import { streamAIChatReply } from "./stream/streamAIChatReply";
import { refusals, texts } from "./texts";

const REFUSAL_TOAST_MS = 6000;
const REFUSED_BY_ROW_RULE = "42501";

/** Tried in this order, until one has handled the text. */
const MY_AI_STEPS: SendStep[] = [
  expressToLovedOne,
  regenerateGiftVideo,
  leaveTask,
  draftVideo,
  storeIntentResult,
  hintAtMicrofilmPanel,
  streamAIChatReply,
];

async function storeText(send: Send, burning?: Pick<MessageBody, "burn" | "burn_ttl_seconds">) {
  const body = { id: send.id, content: send.text, ...burning };
  const { error } = await post(send, { ...body, content_type: "text" }, send.deadline);
  if (!error) return true;

  const words = { ...refusals, NETWORK_ERROR: texts.offline, [REFUSED_BY_ROW_RULE]: texts.notMember };
  toast.error(texts.notSent[send.language], { description: explainFailure(error, words) });
  return false;
}

async function sendToPeople(send: Send): Promise<boolean> {
  // A check that fails never holds a message back.
  const { data: decision } = await checkCompliance(send);
  if (decision?.allow === false && decision.reply) {
    toast(decision.reply, { icon: "💬", duration: REFUSAL_TOAST_MS });
    return false;
  }
  return storeText(send, { burn: send.burnMode, burn_ttl_seconds: send.burnMode ? BURN_TTL_SECONDS : null });
}

async function sendToMyAI(send: Send): Promise<boolean> {
  if (!(await storeText(send))) return false;
  try {
    for (const step of MY_AI_STEPS) if (await step(send)) break;
  } catch (error) {
    console.error("[messaging/send] a step failed:", error);
    toast.error(texts.aiFailed[send.language], { description: explainFailure(error) });
  } finally {
    send.setThinking(false);
  }
  return true;
}

/** Sends one text and tells whether it was stored. Every failure has become a toast by then. */
export function sendText(send: Send): Promise<boolean> {
  return send.conv.kind === "my_ai" ? sendToMyAI(send) : sendToPeople(send);
}
