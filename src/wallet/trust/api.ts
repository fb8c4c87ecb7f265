/*
 * Reads a user's contract signature and newest unrevoked AI authorization from the backend.
 */
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";

const DEFAULT_CONTRACT_VERSION = "v1.1";

async function readRequiredContractVersion(): Promise<string> {
  const setting = await unwrap(
    supabase.from("admin_config").select("value_text").eq("key", "contract.required_version").maybeSingle(),
  );
  // The fallback covers a missing row as well as a null or empty value.
  return setting?.value_text || DEFAULT_CONTRACT_VERSION;
}

function readSignedContract(userId: string, version: string) {
  return unwrap(
    supabase
      .from("ai_contracts")
      .select("signed_at, revoked_at, version")
      .eq("user_id", userId)
      .eq("version", version)
      .is("revoked_at", null)
      .order("signed_at", { ascending: false })
      .limit(1)
      .maybeSingle(),
  );
}

export async function readContractStatus(userId: string) {
  const requiredVersion = await readRequiredContractVersion();
  // Must follow the version lookup, because only a signature of exactly that version matches: with
  // "v1.2" required, a user who signed only "v1.1" gets a null signature.
  return { requiredVersion, signature: await readSignedContract(userId, requiredVersion) };
}

export function readNewestAuthorization(userId: string) {
  // Expiry is not filtered here, so the caller has to check expires_at itself.
  return unwrap(
    supabase
      .from("ai_authorizations")
      .select()
      .eq("user_id", userId)
      .is("revoked_at", null)
      .order("created_at", { ascending: false })
      .limit(1)
      .maybeSingle(),
  );
}
