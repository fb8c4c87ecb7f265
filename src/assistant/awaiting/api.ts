import { currentUserId } from "@/core/auth/session";
import { supabase } from "@/core/backend/client";
import type { Interest } from "./smallTalk";

/** Only with a session, and a failure does not matter. */
export async function saveInterest(interest: Interest): Promise<void> {
  const userId = await currentUserId();
  if (!userId) return;
  await supabase
    .from("user_profiles")
    .upsert({ user_id: userId, interest_primary: interest }, { onConflict: "user_id" });
}
