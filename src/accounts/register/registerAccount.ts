import type { User } from "@supabase/supabase-js";
import { unwrap } from "@/core/backend/outcome";
import { getCachedFingerprintHash } from "../device/fingerprint";
import { registerUser } from "./api";
import { forgetInviteCode, pendingInviteCode } from "./inviteCode";

/** Ties the signed-in account to its inviter and its device. Rejects on a failure, and then keeps the code. */
export async function registerAccount(user: User, typedCode = ""): Promise<void> {
  const referralCode = typedCode.trim() || pendingInviteCode();
  await unwrap(
    registerUser({
      userId: user.id,
      phone: user.phone || user.email || "",
      referralCode: referralCode || undefined,
      fingerprint: await getCachedFingerprintHash().catch(() => undefined),
    }),
  );
  if (referralCode) forgetInviteCode();
}
