import type { User } from "@supabase/supabase-js";
import { type Standing, standingName } from "@/circles/vip/ladder";
import type { Text } from "@/core/language/text";
import { menuTexts } from "./texts";

/** The level's name, and what the next one takes. */
export function vipSummary({ level, next }: Standing): Text[] {
  const name = standingName(level);
  if (!next) return [name, menuTexts.topTier];
  const missing = next.needed - next.members;
  const goal = standingName(next.level);
  return [name, missing > 0 ? menuTexts.towards(goal, missing) : menuTexts.earned(goal)];
}

export function kycStateOf(status: string | undefined) {
  if (status === "verified" || status === "approved") return "passed";
  return status === "pending" || status === "manual_review" ? "review" : "open";
}

export const needsKycPrompt = (status: string) => kycStateOf(status) !== "passed" && status !== "id_verified";

/** The one-tap sign-up stores "biometric", and beside it whether it was given an address or a phone number. */
export function signupMethodOf({
  user_metadata: { signup_method, recovery_contact_type },
  app_metadata,
}: Pick<User, "user_metadata" | "app_metadata">) {
  if (signup_method !== "biometric") return signup_method ?? app_metadata.provider;
  return recovery_contact_type ? `passkey_${recovery_contact_type}` : "passkey";
}
