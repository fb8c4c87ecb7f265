import { supabase } from "../backend/client";
import { isSyntheticEmail } from "../identity/isSyntheticEmail";

/** Whether codes and links reach whoever is signed in. Of a one-tap sign-up with a phone number, nothing has proved that. */
export function getsCodes(): boolean {
  const { phone, email = "" } = supabase.auth.storedSession?.user ?? {};
  return Boolean(phone) || !isSyntheticEmail(email);
}
