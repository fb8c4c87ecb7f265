import { supabase } from "@/core/backend/client";
import { noteSending } from "../verification/sentCodes";

/** Unless the user says that they have an account, one is opened for a number that has none. */
export function sendPhoneCode(phone: string, shouldCreateUser: boolean) {
  const options = { channel: "sms", shouldCreateUser } as const;
  return noteSending(phone, supabase.auth.signInWithOtp({ phone, options }));
}
