import { unwrap } from "@/core/backend/outcome";
import { parseIntentResult } from "@/core/intents/intentResult";
import { newestMessages } from "../api";
import { REGENERATE_PATTERN } from "../patterns";
import { activeTask, type Send } from "../sendContext";
import { type ExpressFlowState, parseFlowState } from "./flowState";
import { promiseGiftVideo } from "./promiseGiftVideo";
import { STARTING_AGAIN } from "./scripts";

const LOOK_BACK_ROWS = 20;
/** Cards, flows, and what the studio has made. */
const ROWS =
  "content_type.in.(intent,flow_state),metadata->>source.in.(video_task,image_task,microfilm_task)";

const wasAnswered = (flow: ExpressFlowState) => flow.step === "done" && !flow.superseded && !flow.cancelled;

/**
 * The newest answered flow. When a video has arrived since, it is that video's flow which is meant. If the chat has
 * turned to another work since, it is that work, and none of these.
 */
async function findFlowToRepeat(send: Send): Promise<ExpressFlowState | null> {
  const rows = await unwrap(newestMessages(send, LOOK_BACK_ROWS).or(ROWS));
  const turnedAt = Date.parse(activeTask(send)?.updated_at ?? "");
  let shownIntent: string | undefined;
  for (const { content_type, content, created_at } of rows) {
    const result = content_type === "intent" ? parseIntentResult(content) : null;
    const flow = content_type === "flow_state" ? parseFlowState(content) : null;
    const isOtherWork = (!result && !flow) || result?.result_type === "media_action";
    if (!shownIntent && (isOtherWork || Date.parse(created_at) < turnedAt)) return null;
    if (result?.result_type === "success_card") shownIntent ??= result.intent;
    if (flow && wasAnswered(flow) && (!shownIntent || flow.intent === shownIntent)) return flow;
  }
  return null;
}

export async function regenerateGiftVideo(send: Send): Promise<boolean> {
  if (!REGENERATE_PATTERN.test(send.text.trim())) return false;
  const flow = await findFlowToRepeat(send);
  if (flow) await promiseGiftVideo(send, flow, STARTING_AGAIN);
  return flow !== null;
}
