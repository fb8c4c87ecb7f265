/*
 * Finds the one organisation that the console is about and wraps the search in a query keyed by
 * user.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

/** The active organisation that the user owns, else one of which they are a member. */
async function findOrganization(userId: string) {
  // `maybeSingle` gives null for no row but an error for several, so this expects at most one
  // active organisation per owner.
  const owned = await unwrap(
    supabase
      .from("organizations")
      .select("id, org_name")
      .eq("owner_user_id", userId)
      .is("deactivated_at", null)
      .maybeSingle(),
  );
  if (owned) return owned;

  // `!inner` makes the filter drop the whole membership row of a deactivated organisation. Without
  // it, such a row could take the single place that `limit(1)` leaves. The earliest membership
  // wins.
  const membership = await unwrap(
    supabase
      .from("organization_members")
      .select("organizations!inner(id, org_name)")
      .eq("user_id", userId)
      .is("organizations.deactivated_at", null)
      .order("added_at")
      .limit(1)
      .maybeSingle(),
  );
  return membership?.organizations ?? null;
}

/**
 * Without a user, `skipToken` keeps the query from running. `gcTime: 0` drops the result as soon
 * as nothing uses it.
 */
export const organizationQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["letterloom", "organization", userId],
    queryFn: userId ? () => findOrganization(userId) : skipToken,
    gcTime: 0,
  });
