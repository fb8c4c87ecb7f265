import type { User } from "@supabase/supabase-js";
import { progressFrom, rungOf } from "@/circles/vip/ladder";
import { VIP_LEVEL_NAMES } from "@/core/identity/vipLevels";
import type { Text } from "@/core/language/text";
import { menuTexts } from "./texts";

/** The level's name and, unless it is only held for an evaluation, what the next one takes. */
export function vipSummary(level: string, counts: Parameters<typeof progressFrom>[1]): Text[] {
  const pseudoName = level.startsWith("pseudo_") && VIP_LEVEL_NAMES[level];
  if (pseudoName) return [pseudoName];

  const rung = rungOf(level);
  const progress = progressFrom(rung, counts);
  if (!progress) return [rung, menuTexts.topTier];
  const { current, target } = progress;
  return [
    rung,
    rung.key === "cv" ? menuTexts.towardsV(target) : menuTexts.towardsCV(Math.max(0, target - current)),
  ];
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
