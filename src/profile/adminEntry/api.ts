/*
 * Reads from a user's profile whether the account is an enterprise one, as query options that
 * components can share.
 */
import { queryOptions, skipToken } from "@tanstack/react-query";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const ENTERPRISE_ACCOUNT_QUERY_KEY = ["is_enterprise_account"];

async function readIsEnterprise(userId: string) {
  // `single()` makes a missing profile an error, not an empty answer.
  const profile = await unwrap(
    supabase.from("user_profiles").select("is_enterprise_account").eq("user_id", userId).single(),
  );
  return profile.is_enterprise_account;
}

/**
 * The id in the key keeps one account's answer from being shown to another. Without an id
 * `skipToken` prevents the request, and an answer counts as fresh for a minute.
 */
export const enterpriseAccountQuery = (userId: string | null) =>
  queryOptions({
    queryKey: [...ENTERPRISE_ACCOUNT_QUERY_KEY, userId],
    queryFn: userId ? () => readIsEnterprise(userId) : skipToken,
    staleTime: 60_000,
  });
