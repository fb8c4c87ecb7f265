import { type NewRow, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";

/** The backend adds who spoke, and their voice. */
export const storeSubtitle = (phrase: NewRow<"act_subtitles">) =>
  unwrap(supabase.from("act_subtitles").insert(phrase));

export function toggleSession(sessionId: string, translation_enabled: boolean) {
  return changeRows(
    supabase.from("act_sessions").update({ translation_enabled }).eq("id", sessionId).select("id"),
  );
}
