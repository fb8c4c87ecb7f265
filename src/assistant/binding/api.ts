/*
 * Requests a one-time sign-in code by SMS through Supabase Auth.
 */
import { supabase } from "@/core/backend/client";

export function sendPhoneCode(phone: string) {
  return supabase.auth.signInWithOtp({ phone, options: { channel: "sms" } });
}
