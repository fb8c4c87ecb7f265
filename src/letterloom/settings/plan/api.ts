import { queryOptions } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export const plansQuery = queryOptions({
  queryKey: ["letterloom", "plans"],
  queryFn: () => unwrap(supabase.from("email_plans").select().eq("is_active", true).order("display_order")),
});

/** Null without an active subscription. */
export async function readSubscribedTier(userId: string) {
  const subscription = await unwrap(
    supabase
      .from("email_subscriptions")
      .select("email_plans(tier)")
      .eq("user_id", userId)
      .eq("status", "active")
      .order("created_at", { ascending: false })
      .limit(1)
      .maybeSingle(),
  );
  return subscription?.email_plans.tier ?? null;
}
