import { supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";

export async function fetchPlatformScopes(userId: string): Promise<string[]> {
  const [grants, ownerMarker] = await Promise.all([
    unwrap(
      supabase
        .from("admin_roles")
        .select("scope_module, notes")
        .eq("user_id", userId)
        .eq("tier", "platform")
        .is("revoked_at", null),
    ),
    unwrap(supabase.from("admin_config").select("value_text").eq("key", "admin.owner_marker").maybeSingle()),
  ]);

  const scopes = grants.map(({ scope_module, notes }) => {
    const isOwner = notes !== null && notes === ownerMarker?.value_text;
    return isOwner || !scope_module ? "*" : scope_module;
  });
  return scopes.includes("*") ? ["*"] : [...new Set(scopes)];
}
