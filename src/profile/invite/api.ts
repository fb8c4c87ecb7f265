/*
 * Gathers the referral figures from the user's profile row and the circle summary into one cached
 * query.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import { circleSummaryQuery } from "@/circles/circles/api";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { queryClient } from "@/core/backend/queryClient";

/**
 * Both reads run at once, and if either fails the whole read fails. `single()` counts a missing
 * row as an error.
 */
async function readReferralFigures(userId: string) {
  const [profile, circles] = await Promise.all([
    unwrap(supabase.from("user_profiles").select("referral_count").eq("user_id", userId).single()),
    queryClient.query(circleSummaryQuery),
  ]);
  return {
    invited: profile.referral_count,
    firstCircle: circles.first_circle_active,
    points: circles.total_points,
  };
}

/**
 * The user id in the key keeps accounts apart in the cache, and `skipToken` stops any read while
 * there is none.
 */
export const referralFiguresQuery = (userId: string | null) =>
  queryOptions({
    queryKey: ["referral-figures", userId],
    queryFn: userId ? () => readReferralFigures(userId) : skipToken,
  });
