/*
 * Reads the database rows from which identityProgress works out the steps, and wraps the read as a
 * React Query definition.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

/**
 * The two tables are read in parallel. With maybeSingle a user without a row gives null instead of
 * an error, so a missing profile leaves credential undefined.
 */
async function readIdentityRows(userId: string) {
  const [account, profile] = await Promise.all([
    unwrap(
      supabase
        .from("users")
        .select(
          "phone, phone_verified, kyc_status, kyc_video_done, kyc_address_done, kyc_assets_done, kyc_interview_done",
        )
        .eq("user_id", userId)
        .maybeSingle(),
    ),
    unwrap(supabase.from("user_profiles").select("webauthn_credential").eq("user_id", userId).maybeSingle()),
  ]);
  return { account, credential: profile?.webauthn_credential };
}

export type IdentityRows = Awaited<ReturnType<typeof readIdentityRows>>;

/**
 * The id in the key keeps the rows of two users apart, and skipToken keeps the query from running
 * without a user.
 */
export const identityRowsQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ["identity-checks", userId],
    queryFn: userId ? () => readIdentityRows(userId) : skipToken,
    // The step pages change these rows, so every opening reads them afresh.
    gcTime: 0,
  });
