import { planClip } from "../../../supabase/functions/_shared/catalogues/routeVideoVendor";
import { isImageMaterial } from "../../../supabase/functions/_shared/catalogues/videoVendors";
import type { ChatTask } from "../tasks/chatTask";
import { videoDraftOf } from "./videoDraft";

/** What the server will make of a draft, which is given its reader's language when it is first started. */
export function plannedClip(task: ChatTask, readersLanguage = "") {
  const draft = videoDraftOf(task);
  const language = draft.language || readersLanguage;
  const has_start_image = draft.user_materials.some(isImageMaterial);
  const { seconds } = planClip({ ...draft, language, has_start_image });
  return { language, seconds, requested: draft.requested_duration };
}
