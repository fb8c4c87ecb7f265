import { supabase } from "@/core/backend/client";

/** A row that cannot be read counts as missing. */
export async function readIdentityRows(userId: string) {
  const [account, profile] = await Promise.all([
    supabase
      .from("users")
      .select(
        "phone, phone_verified, kyc_status, kyc_video_done, kyc_address_done, kyc_assets_done, kyc_interview_done",
      )
      .eq("user_id", userId)
      .maybeSingle(),
    supabase.from("user_profiles").select("webauthn_credential").eq("user_id", userId).maybeSingle(),
  ]);
  return { account: account.data, credential: profile.data?.webauthn_credential };
}
