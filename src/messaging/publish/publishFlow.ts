import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import type { PublishTarget } from "./publishTargets";

const CONTEXT_KEY = "publish_flow_context";

/** The create page has a tab for each type of thing that can be published. */
export const PUBLISH_PREVIEW_TABS = ["moments", "video", "live", "blog", "product", "news"] as const;

const publishFlowContext = z.object({
  type: z.string().check(z.minLength(1)),
  mode: z.catch(z.string(), "create"),
});

/** What the user set out to make with My AI. Kept for the browser session, until it is published. */
type PublishFlowContext = z.infer<typeof publishFlowContext>;

/** Left for the create page, whose banner names the platforms. */
interface JustPublishedPreview {
  type: string;
  platforms: Pick<PublishTarget, "id" | "name">[];
  published_at: number;
}

export function startPublishFlow(context: PublishFlowContext): void {
  sessionStore.setJson(CONTEXT_KEY, { ...context, started_at: Date.now() });
}

export function readPublishFlow(): PublishFlowContext | null {
  return sessionStore.getJson(CONTEXT_KEY, publishFlowContext);
}

/** Gives the path of the preview. A flow of a type that the create page cannot show stays open. */
export function finishPublishFlow(receipt: PublishTarget[]): string {
  const type = readPublishFlow()?.type;
  const tab = PUBLISH_PREVIEW_TABS.find((candidate) => candidate === type);
  if (!tab) return "/home/create";

  sessionStore.setJson("just_published_preview", {
    type: tab,
    platforms: receipt.map(({ id, name }) => ({ id, name })),
    published_at: Date.now(),
  } satisfies JustPublishedPreview);
  sessionStore.remove(CONTEXT_KEY);
  return `/home/create?tab=${tab}&preview=1`;
}
