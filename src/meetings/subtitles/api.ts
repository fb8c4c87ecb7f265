import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { changeRows } from "@/core/backend/rows";
import type { InputOf } from "@/core/backend/serverFunctions";

/** The backend adds who spoke, and what it is in the listeners' languages. */
export const saySubtitle = (phrase: InputOf<"activity-session-say">) =>
  unwrap(callApi("activity-session-say", phrase));

export function toggleSession(sessionId: string, translation_enabled: boolean) {
  return changeRows(
    supabase.from("act_sessions").update({ translation_enabled }).eq("id", sessionId).select("id"),
  );
}
