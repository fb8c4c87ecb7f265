import * as z from "zod/mini";
import { parseJson } from "@/platform/text/parseJson";
import { expressRequest } from "@/publishing/express/expressIntents";
import { post, type Send } from "../sendContext";

const expressFlowState = z.extend(expressRequest, {
  flow: z.literal("express_to_loved_one"),
  /** The question last asked. */
  step: z.literal([1, 2, 3, "done"]),
  started_at: z.string(),
  followup_used: z.optional(z.boolean()),
  /** Called off by its user, before the last answer. */
  cancelled: z.optional(z.boolean()),
  superseded: z.optional(z.boolean()),
  superseded_at: z.optional(z.string()),
});

/** Kept in hidden rows of the chat, so that the flow survives a reload and goes on from any device. */
export type ExpressFlowState = z.infer<typeof expressFlowState>;

export function parseFlowState(content: string | null): ExpressFlowState | null {
  return parseJson(content, expressFlowState);
}

/** Every change is a new row with the whole state; the chat's newest one counts. */
export function writeFlowState(send: Send, state: ExpressFlowState) {
  return post(send, { content_type: "flow_state", content: JSON.stringify(state) });
}
