// What a finished publish flow leaves for the create page, whose banner names the platforms.

import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";
import { type CreateTabKey, createTabPath } from "./createTabs";

const KEY = "just_published_preview";

const justPublishedSchema = z.object({
  type: z.string(),
  platforms: z.array(z.object({ id: z.string(), name: z.string() })),
  published_at: z.number(),
});

export type JustPublishedPreview = z.infer<typeof justPublishedSchema>;

/** Gives the path of the preview that shows the record. */
export function leaveJustPublished(tab: CreateTabKey, platforms: JustPublishedPreview["platforms"]): string {
  sessionStore.setJson(KEY, {
    type: tab,
    platforms: platforms.map(({ id, name }) => ({ id, name })),
    published_at: Date.now(),
  } satisfies JustPublishedPreview);
  return `${createTabPath(tab)}&preview=1`;
}

/** The record is given out only once. */
export function takeJustPublished(): JustPublishedPreview | null {
  const record = sessionStore.getJson(KEY, justPublishedSchema);
  sessionStore.remove(KEY);
  return record;
}
