/*
 * Reads one user's profile from two tables, merges the rows into one flat record, and keeps a copy
 * of that record on the device. The profile tracker starts from the stored copy, then fetches anew
 * and stores the result. One schema gives both the record's type and the shape asked for when the
 * copy is read back.
 */
import * as z from "zod/mini";
import { deviceStore } from "@/platform/deviceStore";
import { supabase } from "../backend/client";
import { unwrap } from "../backend/outcome";
import { readCredential } from "./biometricCredential";

const STORE_KEY = "cached_user";

const text = z.nullable(z.string());
const profileSchema = z.object({
  user_id: z.string(),
  zumi_number: text,
  kyc_status: text,
  country_code: text,
  avatar_url: text,
  display_name: text,
  voice_id: text,
  language: text,
  region_code: text,
  vip_level: text,
  is_enterprise_account: z.nullable(z.boolean()),
  has_biometric: z.boolean(),
  /** Until then, an account that was recovered by quiz hides its past. */
  held_until: text,
});

export type UserProfileRecord = z.infer<typeof profileSchema>;

/** One user's `users` and `user_profiles` rows as one record. */
export async function fetchProfileRecord(userId: string): Promise<UserProfileRecord | null> {
  // The two reads run side by side. If either rejects, so does the whole fetch, and the tracker
  // then keeps the record it had.
  const [account, profile] = await Promise.all([
    unwrap(
      supabase
        .from("users")
        .select("user_id, zumi_number, kyc_status, country_code, voice_id, held_until")
        .eq("user_id", userId)
        .maybeSingle(),
    ),
    unwrap(
      supabase
        .from("user_profiles")
        .select(
          "user_id, avatar_url, display_name, voice_id, language, region_code, vip_level, is_enterprise_account, webauthn_credential",
        )
        .eq("user_id", userId)
        .maybeSingle(),
    ),
  ]);
  // One row is enough for a record: the fields of the missing one become null or false.
  if (!account && !profile) return null;

  // Where both rows have a say, the profile's wins: a null `region_code` with the account's
  // `country_code` "SG" gives "SG". Of the credential only a yes or no is kept, so the binding
  // itself does not reach the stored copy.
  return {
    user_id: userId,
    zumi_number: account?.zumi_number ?? null,
    kyc_status: account?.kyc_status ?? null,
    country_code: account?.country_code ?? null,
    avatar_url: profile?.avatar_url ?? null,
    display_name: profile?.display_name ?? null,
    voice_id: profile?.voice_id ?? account?.voice_id ?? null,
    language: profile?.language ?? null,
    region_code: profile?.region_code ?? account?.country_code ?? null,
    vip_level: profile?.vip_level ?? null,
    is_enterprise_account: profile?.is_enterprise_account ?? null,
    has_biometric: readCredential(profile?.webauthn_credential) !== null,
    held_until: account?.held_until ?? null,
  };
}

export function readStoredProfile(): UserProfileRecord | null {
  return deviceStore.getJson(STORE_KEY, profileSchema);
}

export function storeProfile(profile: UserProfileRecord | null): void {
  if (profile) deviceStore.setJson(STORE_KEY, profile);
  else deviceStore.remove(STORE_KEY);
}
