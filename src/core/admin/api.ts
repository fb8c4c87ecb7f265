import { queryOptions, skipToken } from "@tanstack/react-query";
import type { Enums } from "../../../supabase/database.types";
import { currentUserId } from "../auth/session";
import { callApi } from "../backend/callApi";
import { supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";

/** What a platform grant may cover; "*" is what only a grant for every module covers. */
export type AdminModule = Enums<"admin_module">;

export const covers = (scopes: AdminModule[], module: AdminModule) =>
  scopes.includes("*") || scopes.includes(module);

async function fetchPlatformScopes(userId: string) {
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

  const isOwner = grants.some(({ notes }) => notes !== null && notes === ownerMarker?.value_text);
  const scopes = grants.map(({ scope_module }) => scope_module ?? "*");
  return { isOwner, scopes: isOwner || scopes.includes("*") ? ["*" as const] : [...new Set(scopes)] };
}

export const platformScopesQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["platform_admin_scopes", userId],
    queryFn: userId ? () => fetchPlatformScopes(userId) : skipToken,
    // A revoked grant must not open a screen from the cache.
    gcTime: 0,
  });

function readActiveAdminSession(userId: string) {
  return unwrap(
    supabase
      .from("admin_sessions")
      .select("id, admin_tier, expires_at")
      .eq("user_id", userId)
      .is("revoked_at", null)
      // Read by the database, which also keeps the address the same: the browser asks leave for each new one.
      .gt("expires_at", "now")
      .order("created_at", { ascending: false })
      .limit(1)
      .maybeSingle(),
  );
}

export const adminSessionQuery = queryOptions({
  queryKey: ["admin_session"],
  async queryFn() {
    const userId = await currentUserId();
    return userId ? readActiveAdminSession(userId) : null;
  },
  staleTime: 30_000,
  gcTime: 120_000,
});

export const adminPresenceQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["admin_session", "presence", userId],
    queryFn: userId ? async () => (await readActiveAdminSession(userId)) !== null : skipToken,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  });

export const verifySecondaryPassword = (password: string) => callApi("admin-auth-verify", { password });
