import { supabase } from "@/core/backend/client";

export function sendPhoneCode(phone: string) {
  return supabase.auth.signInWithOtp({ phone, options: { channel: "sms" } });
}

/** Afterwards the session is that of the phone's account. */
export function verifyPhoneCode(phone: string, token: string) {
  return supabase.auth.verifyOtp({ phone, token, type: "sms" });
}
