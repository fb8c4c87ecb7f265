/*
 * Reads one user's row from either wallet table; `maybeSingle` yields null, not an error, when
 * there is no row.
 */
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

export function readUserWallet(userId: string) {
  return unwrap(supabase.from("user_wallets").select().eq("user_id", userId).maybeSingle());
}

export function readAIExecutionWallet(userId: string) {
  return unwrap(supabase.from("ai_execution_wallets").select().eq("user_id", userId).maybeSingle());
}
