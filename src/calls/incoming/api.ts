import { supabase } from "@/core/backend/client";

export function readCallerProfile(userId: string) {
  return supabase
    .from("user_profiles")
    .select("display_name, avatar_url")
    .eq("user_id", userId)
    .maybeSingle();
}
