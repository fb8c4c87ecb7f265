import { currentSession } from "@/core/auth/session";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { refusal } from "@/core/backend/outcome";
import { browserOrigin } from "@/core/settings";
import { expectLink } from "./expectedLink";
import { noteUsedUp } from "./sentCodes";

/** The page for a link that is mailed to the address. */
export function mailedPage(path: string, email: string): string {
  void expectLink(email);
  return browserOrigin() + path;
}

/** Where the link of a sign-up mail leads. It hands the session over to the phone app. */
export const VERIFIED_PATH = "/auth/verified";

type Contact = { email: string } | { phone: string };

/** For the six digits that were mailed or texted, the server has the code that the sign-in service takes. */
export async function signInByCode(contact: Contact, digits: string) {
  const recipient = "email" in contact ? contact.email : contact.phone;
  const exchange = { recipient, code: digits };
  const isReplaced = supabase.auth.watchSignIns();
  const { data, error } = await callApi("exchange-sign-in-code", exchange, { allowAnonymous: true });
  if (error) return { data: { user: null, session: null }, error };
  // Also if the reply is lost that brings the session.
  noteUsedUp(recipient);
  if (isReplaced()) return { data: { user: null, session: null }, error: refusal("CONFLICT") };
  return supabase.auth.verifyOtp(
    "email" in contact
      ? { ...contact, token: data.code, type: "email" }
      : { ...contact, token: data.code, type: "sms" },
  );
}

export function resendSignupMail(email: string) {
  const emailRedirectTo = mailedPage(VERIFIED_PATH, email);
  return supabase.auth.resend({ type: "signup", email, options: { emailRedirectTo } });
}

/** About the signed-in user; without a session, about the owner of the address. */
export function fetchVerificationStatus(email?: string) {
  return callApi("check-verification-status", { email }, { allowAnonymous: true });
}

/** Whether the mailed link has been followed. A failure counts as "not yet". */
export async function checkVerified(email: string): Promise<boolean> {
  const session = await currentSession();
  const { data } = await fetchVerificationStatus(session ? undefined : email);
  const verified = data !== null && (data.verified || data.account_status === "active");
  if (verified && session) await supabase.auth.refreshSession();
  return verified;
}
