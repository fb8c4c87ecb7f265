import { unwrap } from "@/core/backend/outcome";
import { parseIntentResult } from "@/core/intents/intentResult";
import { newestMessages } from "../api";
import { REGENERATE_PATTERN } from "../patterns";
import type { Send } from "../sendContext";
import { type ExpressFlowState, parseFlowState } from "./flowState";
import { promiseGiftVideo } from "./promiseGiftVideo";
import { STARTING_AGAIN } from "./scripts";

const LOOK_BACK_ROWS = 20;

const wasAnswered = (flow: ExpressFlowState) =>
  flow.step === "done" && !flow.superseded && !flow.crisis_triggered;

/** The newest answered flow. When a video has arrived since, it is that video's flow which is meant. */
async function findFlowToRepeat(send: Send): Promise<ExpressFlowState | null> {
  const rows = await unwrap(
    newestMessages(send, LOOK_BACK_ROWS).in("content_type", ["intent", "flow_state"]),
  );
  let shownIntent: string | undefined;
  for (const { content_type, content } of rows) {
    if (content_type === "intent") {
      const result = parseIntentResult(content);
      if (result?.result_type === "success_card") shownIntent ??= result.intent;
    } else {
      const flow = parseFlowState(content);
      if (flow && wasAnswered(flow) && (!shownIntent || flow.intent === shownIntent)) return flow;
    }
  }
  return null;
}

export async function regenerateGiftVideo(send: Send): Promise<boolean> {
  if (!REGENERATE_PATTERN.test(send.text.trim())) return false;
  const flow = await findFlowToRepeat(send);
  if (flow) await promiseGiftVideo(send, flow, STARTING_AGAIN);
  return flow !== null;
}
