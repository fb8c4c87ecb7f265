import type { AuthError } from "@supabase/supabase-js";
import { currentSession } from "@/core/auth/session";
import { callApi } from "@/core/backend/callApi";
import { supabase } from "@/core/backend/client";
import { explainFailure, type RefusalWords } from "@/core/backend/explainFailure";
import { failureCode } from "@/core/backend/failureCode";
import { pickText } from "@/core/language/text";
import { browserOrigin } from "@/core/settings";
import { expectLink } from "./expectedLink";
import { resendTexts } from "./resendTexts";

/** The page for a link that is mailed to the address. */
export function mailedPage(path: string, email: string): string {
  void expectLink(email);
  return browserOrigin() + path;
}

/** How long somebody has to wait who got a mail or text within the last minute. Of a used-up quota, nobody is told. */
const secondsToWait = ({ code, message }: AuthError) =>
  (/^over_(email|sms)_send_rate_limit$/.test(code ?? "") && /after (\d+) seconds/.exec(message)?.[1]) || null;

/** To whom the codes were sent that have served here, also by the link beside them. Capitals make no other address. */
const usedUp = new Set<string>();

export const noteUsedUp = (recipient: string) => void usedUp.add(recipient.toLowerCase());

/** Whatever is sent brings a code that serves in place of the last one, also if the reply is lost. */
export async function noteSending<Reply extends { error: unknown }>(
  recipient: string,
  sending: Promise<Reply>,
) {
  const reply = await sending;
  if (!reply.error || failureCode(reply.error) === "NETWORK_ERROR") usedUp.delete(recipient.toLowerCase());
  return reply;
}

/** Whether a mail or text was refused because the same person has just got one, whose link and code still hold. */
export const wasJustSent = (error: AuthError, recipient: string) =>
  secondsToWait(error) !== null && !usedUp.has(recipient.toLowerCase());

/** Why no code was sent. */
export function explainUnsent(error: AuthError, words?: RefusalWords) {
  const seconds = secondsToWait(error);
  return seconds ? pickText(resendTexts.usedUp(seconds)) : explainFailure(error, words);
}

/** Where the link of a sign-up mail leads. It hands the session over to the phone app. */
export const VERIFIED_PATH = "/auth/verified";

type Contact = { email: string } | { phone: string };

/** For the six digits that were mailed or texted, the server has the code that the sign-in service takes. */
export async function signInByCode(contact: Contact, digits: string) {
  const recipient = "email" in contact ? contact.email : contact.phone;
  const exchange = { recipient, code: digits };
  const { data, error } = await callApi("exchange-sign-in-code", exchange, { allowAnonymous: true });
  if (error) return { data: { user: null, session: null }, error };
  // Also if the reply is lost that brings the session.
  noteUsedUp(recipient);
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
