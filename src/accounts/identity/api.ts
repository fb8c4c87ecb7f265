import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { storage } from "@/core/backend/storage";
import { type DocumentType, documentPath } from "./documents";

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

export function sendPhoneCode(phone: string) {
  return callApi("kyc-phone-send-otp", { phone_number: phone }, { schema: z.object({ mock: z.boolean() }) });
}

export function verifyPhoneCode(phone: string, code: string) {
  return callApi("kyc-phone-verify-otp", { phone_number: phone, otp: code });
}

export function saveCountry(userId: string, countryCode: string) {
  return supabase.from("users").update({ country_code: countryCode }).eq("user_id", userId);
}

const verdict = z.object({ status: z.string(), auto_approved: z.boolean() });

export async function submitDocument(userId: string, type: DocumentType, file: File) {
  const path = documentPath(userId, type, file.name);
  await unwrap(storage.from("kyc-documents").upload(path, file, { contentType: file.type, upsert: false }));
  const reply = await unwrap(
    callApi("kyc-document-submit", { doc_type: type, storage_path: path }, { schema: verdict }),
  );
  return { path, ...reply };
}
