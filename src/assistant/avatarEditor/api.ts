import { supabase } from "@/core/backend/client";
import { requireRows } from "@/core/backend/outcome";

export function readAvatar(userId: string) {
  return supabase.from("user_profiles").select("avatar_url").eq("user_id", userId).maybeSingle();
}

export function saveAvatar(userId: string, avatar_url: string) {
  return requireRows(
    supabase.from("user_profiles").update({ avatar_url }).eq("user_id", userId).select("user_id"),
  );
}
