import { supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";

export interface FoundUser {
  user_id: string;
  zumi_number: string;
  display_name: string | null;
  avatar_url: string | null;
}

/** The user who goes by a Zumi number, as anyone may see them. */
export async function findByNumber(zumiNumber: string): Promise<FoundUser | null> {
  const account = await unwrap(
    supabase.from("users").select("user_id, zumi_number").eq("zumi_number", zumiNumber).maybeSingle(),
  );
  if (!account) return null;

  const profile = await unwrap(
    supabase
      .from("user_profiles")
      .select("display_name, avatar_url")
      .eq("user_id", account.user_id)
      .maybeSingle(),
  );
  return { ...account, display_name: profile?.display_name ?? null, avatar_url: profile?.avatar_url ?? null };
}
