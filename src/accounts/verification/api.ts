import type { AuthError } from "@supabase/supabase-js";
import * as z from "zod/mini";
import { delay } from "@/core/async/delay";
import { currentSession } from "@/core/auth/session";
import { callApi } from "@/core/backend/callApi";
import { fetchAsCaller, serviceUrl, supabase } from "@/core/backend/client";
import { failureCode } from "@/core/backend/failureCode";
import { settings, WEB_APP_ORIGIN } from "@/core/settings";
import { isNative } from "@/platform/native/bridge";
import { expectLink } from "./expectedLink";

const tokenUser = z.object({ id: z.string(), email: z.optional(z.string()), phone: z.optional(z.string()) });

const sessionTokens = z.object({ access_token: z.string(), refresh_token: z.string() });

export type SessionTokens = z.infer<typeof sessionTokens>;

const RETRY_AFTER_MS = [1000, 2000, 4000];

/** The link that brought the tokens works only once, so they are not given up for a lost reply. */
async function insist<Reply extends { error: unknown }>(ask: () => Promise<Reply>): Promise<Reply> {
  for (const wait of RETRY_AFTER_MS) {
    const reply = await ask();
    if (failureCode(reply.error) !== "NETWORK_ERROR") return reply;
    await delay(wait);
  }
  return ask();
}

async function readTokenUser(accessToken: string) {
  try {
    const headers = { Authorization: `Bearer ${accessToken}` };
    const reply = await fetchAsCaller(`${serviceUrl("auth")}/user`, { headers });
    return { user: tokenUser.parse(await reply.json()), error: null };
  } catch (error) {
    return { user: null, error };
  }
}

/** Null unless the token holds. Not `auth.getUser`, which answers an ended token by signing this device out. */
export const userOfToken = async (accessToken: string) =>
  (await insist(() => readTokenUser(accessToken))).user;

/** Not `auth.verifyOtp`, which would replace whoever is signed in before they are asked. */
async function openLink(token_hash: string) {
  try {
    const headers = { Authorization: `Bearer ${settings.publicApiKey}`, "Content-Type": "application/json" };
    const body = JSON.stringify({ type: "email", token_hash });
    const reply = await fetchAsCaller(`${serviceUrl("auth")}/verify`, { method: "POST", headers, body });
    return { tokens: sessionTokens.parse(await reply.json()), error: null };
  } catch (error) {
    return { tokens: null, error };
  }
}

/** Spends a mailed link. Null unless it held. */
export const tokensOfLink = async (tokenHash: string) => (await insist(() => openLink(tokenHash))).tokens;

/** Those of a new session, for the phone app. Null unless a mailed link has just signed the user in here. */
export async function tokensForApp() {
  const { data } = await callApi("open-second-session", {});
  return data && tokensOfLink(data.token_hash);
}

export async function signInWithTokens(tokens: SessionTokens) {
  const answer = await insist(() => supabase.auth.setSession(tokens));
  // It ends by the service's clock, and a renewed session by this device's.
  if (!answer.error) await supabase.auth.refreshSession();
  return answer;
}

/**
 * The page for a link that is mailed to the address. Mails open in a browser, which the phone app's own origin means
 * nothing to.
 */
export function mailedPage(path: string, email: string): string {
  void expectLink(email);
  return (isNative() ? WEB_APP_ORIGIN : location.origin) + path;
}

/**
 * Whether a mail was refused because the address got one within the last minute, whose link and code still
 * hold. Only the sentence tells this from a used-up quota, for which nothing was sent.
 */
export const wasJustMailed = ({ code, message }: AuthError) =>
  code === "over_email_send_rate_limit" && /after \d+ seconds/.test(message);

/** Where the link of a sign-up mail leads. It hands the session over to the phone app. */
export const VERIFIED_PATH = "/auth/verified";

type Contact = { email: string } | { phone: string };

/** For the six digits that were mailed or texted, the server has the code that the sign-in service takes. */
export async function signInByCode(contact: Contact, digits: string) {
  const recipient = "email" in contact ? contact.email : contact.phone;
  const exchange = { recipient, code: digits };
  const { data, error } = await callApi("exchange-sign-in-code", exchange, { allowAnonymous: true });
  if (error) return { data: { user: null, session: null }, error };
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
