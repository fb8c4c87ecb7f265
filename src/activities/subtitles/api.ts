import { type NewRow, supabase } from "@/core/backend/client";
import { requireRows, unwrap } from "@/core/backend/outcome";

/** The backend adds who spoke, and their voice. */
export const storeSubtitle = (phrase: NewRow<"act_subtitles">) =>
  unwrap(supabase.from("act_subtitles").insert(phrase));

export function toggleSession(sessionId: string, translation_enabled: boolean) {
  return unwrap(
    requireRows(
      supabase.from("act_sessions").update({ translation_enabled }).eq("id", sessionId).select("id"),
    ),
  );
}
