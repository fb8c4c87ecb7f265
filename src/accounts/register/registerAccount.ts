import type { User } from "@supabase/supabase-js";
import { unwrap } from "@/core/backend/outcome";
import { getCachedFingerprintHash } from "../device/fingerprint";
import { storedGuestKey } from "../device/guestKey";
import { registerUser } from "./api";
import { forgetInviteCode, pendingInviteCode } from "./inviteCode";
import { forgetSignupKey, storedSignupKey } from "./signupKey";

/** Ties the signed-in account to its inviter, device and guest chat. Rejects on a failure, and keeps the code. */
export async function registerAccount(user: User, typedCode = "") {
  const referralCode = typedCode.trim() || pendingInviteCode();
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
  if (referralCode) forgetInviteCode();
  forgetSignupKey();
  return account;
}
