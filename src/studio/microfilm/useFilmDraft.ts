/*
 * Keeps the film form's text, length and ratio as a device draft, under a key for each user.
 * Values from the task's own draft are handed over beside the schema; a length or ratio that is
 * not in the lists here is passed as undefined.
 */
import * as z from "zod/mini";
import { type ChatTask, draftOf, draftText } from "../tasks/chatTask";
import { ofTask, useDeviceDraft } from "../tasks/useDeviceDraft";

export const FILM_LENGTHS = [30, 60, 120, 180];
export const FILM_RATIOS = ["9:16", "16:9", "1:1"] as const;

/**
 * Each field falls back by itself: a broken duration becomes 60 and leaves the typed text alone.
 */
const draftSchema = z.object({
  ...ofTask,
  input: z.catch(z.string(), ""),
  duration: z.catch(z.number(), 60),
  aspect: z.catch(z.enum(FILM_RATIOS), "9:16"),
});

export type FilmDraft = z.infer<typeof draftSchema>;

const microfilmDraftKey = (userId: string) => `microfilm_draft_${userId}`;

/** What the user has typed and chosen, kept on the device. */
export function useFilmDraft(task: ChatTask) {
  return useDeviceDraft(microfilmDraftKey(task.user_id), draftSchema, task, {
    input: draftText(task, "topic"),
    aspect: FILM_RATIOS.find((ratio) => ratio === draftText(task, "aspect_ratio")),
    duration: FILM_LENGTHS.find((length) => length === draftOf(task).requested_duration),
  });
}
