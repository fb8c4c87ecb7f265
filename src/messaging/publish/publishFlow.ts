import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import { CREATE_TAB_KEYS } from "@/posts/create/createTabs";
import { leaveJustPublished } from "@/posts/create/justPublished";
import type { PublishTarget } from "./publishTargets";

const CONTEXT_KEY = "publish_flow_context";

const publishFlowContext = z.object({
  type: z.string().check(z.minLength(1)),
  mode: z.catch(z.string(), "create"),
});

/** What the user set out to make with My AI. Kept for the browser session, until it is published. */
type PublishFlowContext = z.infer<typeof publishFlowContext>;

export function startPublishFlow(context: PublishFlowContext): void {
  sessionStore.setJson(CONTEXT_KEY, { ...context, started_at: Date.now() });
}

export function readPublishFlow(): PublishFlowContext | null {
  return sessionStore.getJson(CONTEXT_KEY, publishFlowContext);
}

/** Gives the path of the preview. A flow of a type that the create page cannot show stays open. */
export function finishPublishFlow(receipt: PublishTarget[]): string {
  const type = readPublishFlow()?.type;
  const tab = CREATE_TAB_KEYS.find((candidate) => candidate === type);
  if (!tab) return "/home/create";

  sessionStore.remove(CONTEXT_KEY);
  return leaveJustPublished(tab, receipt);
}
