/*
 * Gathers the name and age band that a greeting can be fitted to, from the user's profile and
 * newest approved identity document. Without a user, nothing is queried and both stay blank or
 * unknown.
 */
import * as z from "zod/mini";
import { currentUserId } from "@/core/auth/session";
import { supabase } from "@/core/backend/client";
import { optionalText } from "@/platform/text/optionalText";
import { type AgeBand, ageBandOf } from "./bands";

interface GreetingProfile {
  displayName: string;
  ageBand: AgeBand;
}

/**
 * A value of another shape, including no document at all, becomes an empty object instead of an
 * error.
 */
const extractedFields = z.catch(
  z.object({ birth_date: optionalText, birthdate: optionalText, dob: optionalText }),
  {},
);

/** What cannot be read is left unknown: a greeting does without it. */
export async function loadGreetingProfile(): Promise<GreetingProfile> {
  const userId = await currentUserId();
  if (!userId) return { displayName: "", ageBand: "unknown" };

  const [profile, identityDocument] = await Promise.all([
    supabase.from("user_profiles").select("display_name").eq("user_id", userId).maybeSingle(),
    supabase
      .from("kyc_documents")
      .select("ocr_extracted")
      .eq("user_id", userId)
      .in("status", ["approved", "auto_approved"])
      .order("uploaded_at", { ascending: false })
      .limit(1)
      .maybeSingle(),
  ]);
  // With || rather than ??, an empty field also gives way to the next name.
  const { birth_date, birthdate, dob } = extractedFields.parse(identityDocument.data?.ocr_extracted);
  return {
    displayName: profile.data?.display_name?.trim() ?? "",
    ageBand: ageBandOf(birth_date || birthdate || dob),
  };
}
