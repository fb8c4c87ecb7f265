import * as z from "zod/mini";
import { useDeviceDraft } from "../tasks/useDeviceDraft";

export const FILM_LENGTHS = [30, 60, 120, 180];
export const FILM_RATIOS = ["9:16", "16:9", "1:1"] as const;

const draftSchema = z.object({
  input: z.catch(z.string(), ""),
  duration: z.catch(z.number(), 60),
  aspect: z.catch(z.enum(FILM_RATIOS), "9:16"),
});

export type FilmDraft = z.infer<typeof draftSchema>;

const microfilmDraftKey = (userId: string) => `microfilm_draft_${userId}`;

/** What the user has typed and chosen, kept on the device. */
export const useFilmDraft = (userId: string) => useDeviceDraft(microfilmDraftKey(userId), draftSchema);
