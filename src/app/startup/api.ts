import { currentUserId } from "@/core/auth/session";
import { type NewRow, supabase } from "@/core/backend/client";

/** Throws when the row was not stored. */
export async function insertDiagnostic(row: NewRow<"mobile_diagnostics">) {
  await supabase
    .from("mobile_diagnostics")
    .insert({ ...row, user_id: await currentUserId() })
    .throwOnError();
}
