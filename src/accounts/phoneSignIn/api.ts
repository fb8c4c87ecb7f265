import { supabase } from "@/core/backend/client";

/** Unless the user says that they have an account, one is opened for a number that has none. */
export function sendPhoneCode(phone: string, shouldCreateUser: boolean) {
  return supabase.auth.signInWithOtp({ phone, options: { channel: "sms", shouldCreateUser } });
}
