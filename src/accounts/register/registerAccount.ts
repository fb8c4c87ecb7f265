import type { User } from "@supabase/supabase-js";
import { unwrap } from "@/core/backend/outcome";
import { isSyntheticEmail } from "@/core/identity/isSyntheticEmail";
import { unboundSignUp } from "../biometric/deviceBinding";
import { getCachedFingerprintHash } from "../device/fingerprint";
import { storedGuestKey } from "../device/guestKey";
import { registerUser } from "./api";
import { forgetInviteCode, pendingInviteCode } from "./inviteCode";
import { forgetMissedRegistration, noteMissedRegistration } from "./missedRegistration";
import { forgetSignupKey, storedSignupKey } from "./signupKey";

/** Ties the signed-in account to its inviter, device and guest chat. After a failure, the next start tries again. */
export async function registerAccount(user: User, typedCode = "") {
  const referralCode = typedCode.trim() || pendingInviteCode();
  noteMissedRegistration(user.id);
  const account = await unwrap(
    registerUser({
      userId: user.id,
      phone: user.phone || user.email || "",
      referralCode: referralCode || undefined,
      fingerprint: await getCachedFingerprintHash().catch(() => undefined),
      guest_key: storedGuestKey() ?? undefined,
      signup_key: storedSignupKey(),
    }),
  );
  forgetMissedRegistration();
  if (referralCode) forgetInviteCode();
  forgetSignupKey();
  // From now on, a mailed code opens it.
  if (user.email && !isSyntheticEmail(user.email)) await unboundSignUp.forget(user.email);
  return account;
}
