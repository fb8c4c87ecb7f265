import { supabase } from "@/core/backend/client";

/** The inviter's display name, which may be empty; null when the code is nobody's or cannot be looked up. */
export async function findInviterName(code: string): Promise<string | null> {
  const inviter = await supabase.from("users").select("user_id").eq("zumi_number", code).maybeSingle();
  if (!inviter.data) return null;
  const { data, error } = await supabase
    .from("user_profiles")
    .select("display_name")
    .eq("user_id", inviter.data.user_id)
    .maybeSingle();
  return error ? null : (data?.display_name?.trim() ?? "");
}
