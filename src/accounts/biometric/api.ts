import { type Credential, readCredential } from "@/core/auth/biometricCredential";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { requireRows, unwrap } from "@/core/backend/outcome";

/** An account's binding. Other users can read a profile, so it holds no e-mail address. */
type WebauthnCredentialRecord = Credential & { userId: string; native?: true; createdAt: number };

export function saveCredential(record: WebauthnCredentialRecord) {
  return supabase
    .from("user_profiles")
    .upsert({ user_id: record.userId, webauthn_credential: record }, { onConflict: "user_id" });
}

export async function fetchCredential(userId: string): Promise<Credential | null> {
  const profile = await unwrap(
    supabase.from("user_profiles").select("webauthn_credential").eq("user_id", userId).single(),
  );
  return readCredential(profile.webauthn_credential);
}

export function removeCredential(userId: string) {
  return requireRows(
    supabase
      .from("user_profiles")
      .update({ webauthn_credential: null })
      .eq("user_id", userId)
      .select("user_id"),
  );
}

/** A sign-in that only this device will know. Null when the device learns one at the next sign-in. */
export async function issueSignIn() {
  const { sign_in: issued } = await unwrap(callApi("issue-device-password", {}));
  return issued ? { loginEmail: issued.email, password: issued.password } : null;
}

/** Asks the backend, so a session that was ended elsewhere gives nobody. */
export async function fetchSignedInUser() {
  return (await supabase.auth.getUser()).data.user;
}
