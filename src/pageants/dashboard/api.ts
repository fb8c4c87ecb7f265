/*
 * Reads the newest pageant registration of the signed-in user together with its event and revenue.
 * The dashboard draws the result, and the contest list only asks whether there is one.
 */
import { queryOptions } from "@tanstack/react-query";
import { currentUserId } from "@/core/auth/session";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { PAGEANT_KEY } from "../events/api";

async function readLatestRegistration() {
  // The session comes first, since the filter below needs a user id. Signed out and never
  // registered both end as null, so callers can't tell them apart.
  const userId = await currentUserId();
  if (!userId) return null;
  // A user may have entered several events. Sorting newest first and limiting to one row keeps
  // maybeSingle from failing on more than one, and it gives null for no row.
  const registration = await unwrap(
    supabase
      .from("pageant_contestants")
      .select("*, event:pageant_events(name, slug, theme_config)")
      .eq("user_id", userId)
      .order("created_at", { ascending: false })
      .limit(1)
      .maybeSingle(),
  );
  if (!registration) return null;
  // Runs after the row is read because it needs the contestant's id. If this call fails, the whole
  // query fails, even though the registration was found.
  const revenueQuon = await unwrap(supabase.rpc("pageant_revenue", { p_contestant_id: registration.id }));
  return { ...registration, revenueQuon };
}

/**
 * Derived from the reader, so a change to the select string above changes this type and the
 * components that use it.
 */
export type Registration = NonNullable<Awaited<ReturnType<typeof readLatestRegistration>>>;

export const latestRegistrationQuery = queryOptions({
  queryKey: [PAGEANT_KEY, "registration"],
  queryFn: readLatestRegistration,
  // Someone who has just registered must not see the earlier answer first.
  gcTime: 0,
});
