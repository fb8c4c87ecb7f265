/*
 * Wraps the backend calls of the phone check, which take the full number with its dial code.
 */
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";

export function sendPhoneCode(phone: string) {
  return callApi("kyc-phone-send-otp", { phone_number: phone });
}

export function verifyPhoneCode(phone: string, code: string) {
  return callApi("kyc-phone-verify-otp", { phone_number: phone, otp: code });
}

/**
 * Returns Supabase's query builder, which sends nothing until it is awaited, so a caller that
 * drops the result writes nothing.
 */
export function saveCountry(userId: string, countryCode: string) {
  return supabase.from("users").update({ country_code: countryCode }).eq("user_id", userId);
}
