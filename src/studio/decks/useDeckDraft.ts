import * as z from "zod/mini";
import { type ChatTask, draftOf, draftText } from "../tasks/chatTask";
import { ofTask, useDeviceDraft } from "../tasks/useDeviceDraft";

const [FEWEST_SLIDES, MOST_SLIDES] = [3, 30];

export const SLIDE_COUNTS = { min: FEWEST_SLIDES, max: MOST_SLIDES };
export const boundedCount = (count: number) => Math.min(MOST_SLIDES, Math.max(FEWEST_SLIDES, count));

const draftSchema = z.object({
  ...ofTask,
  topic: z.catch(z.string(), ""),
  audience: z.catch(z.string(), ""),
  count: z.catch(z.number(), 8),
  template: z.catch(z.string(), "business-clean"),
});

/** Once a deck has been ordered, the next one begins without its words. */
export const NO_WORDS = { topic: "", audience: "" };

const deckDraftKey = (userId: string) => `deck_draft_${userId}`;

/** What the user has typed and chosen, kept on the device. */
export function useDeckDraft(task: ChatTask) {
  const { slide_count } = draftOf(task);
  const topic = draftText(task, "topic");
  return useDeviceDraft(deckDraftKey(task.user_id), draftSchema, task, {
    topic,
    // Whoever an earlier deck was for has nothing to do with this topic.
    audience: topic && "",
    template: draftText(task, "template") || null,
    count: slide_count ? boundedCount(Number(slide_count) || 8) : null,
  });
}
