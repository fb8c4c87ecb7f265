import { toast } from "sonner";
import { pickText } from "@/core/language/text";
import { sessionStore } from "@/platform/deviceStore";
import { explainUnsent } from "../verification/sentCodes";
import { sendEmailCode } from "./api";
import { keepMailStep } from "./mailStep";
import { texts } from "./texts";

/** "1" while the code that was sent last is to be followed by a binding. */
export const PENDING_BIND_KEY = "zumi_pending_webauthn_bind";

/** The address whose code is for somebody who says that they have an account. */
export const MEMBER_KEY = "zumi_code_for_member";

/** Tells the user what came of it. True when there is a code to enter. */
export async function mailCode(email: string): Promise<boolean> {
  const { error } = await sendEmailCode(email);
  const unsent = explainUnsent(error, email);
  if (unsent) {
    toast.error(pickText(texts.code.sendFailed), { description: unsent });
    return false;
  }
  toast.success(pickText(texts.code.sent));
  return true;
}

/**
 * For an account without a password. The registration card then opens where the code is entered, which can be followed by
 * binding this device.
 */
export async function mailSignInCode(email: string, thenBind = false): Promise<boolean> {
  if (!(await mailCode(email))) return false;
  if (thenBind) sessionStore.set(PENDING_BIND_KEY, "1");
  else sessionStore.remove(PENDING_BIND_KEY);
  sessionStore.set(MEMBER_KEY, email);
  keepMailStep("verify_otp_code", email);
  return true;
}
