/*
 * Joins what the draft holds into one prompt and drops empty parts; the title has a default, so
 * the result is never empty.
 */
import { isImageMaterial } from "../../../supabase/functions/_shared/catalogues/videoVendors";
import { titleOf, type VideoDraft } from "./videoDraft";

/** The prompt for when the enhancer gives none. */
export function fallbackPrompt(draft: VideoDraft, chinese: boolean): string {
  const images = draft.user_materials.filter(isImageMaterial).length;
  const sentences = [
    [draft.subject, draft.scene].filter(Boolean).join(", "),
    titleOf(draft) || (chinese ? "一段简短有趣的短视频" : "A short engaging promo video"),
    draft.creative_brief && `Style/mood: ${draft.creative_brief}`,
    images > 0 &&
      "Feature the subject from the provided reference image as the main focus, with smooth cinematic camera motion.",
  ];
  // Joined by a comma after the rest, so with two or more images it continues the reference image
  // sentence, which is last.
  const sameSubject = images > 1 ? ", maintaining the same person/subject across all reference frames" : "";
  return sentences.filter(Boolean).join(". ") + sameSubject;
}
