import * as z from "zod/mini";
import { callApi } from "@/core/backend/callApi";
import { fetchAsCaller, serviceUrl, supabase } from "@/core/backend/client";
import { insist } from "@/core/backend/insist";
import { settings } from "@/core/settings";

const tokenUser = z.object({ id: z.string(), email: z.optional(z.string()), phone: z.optional(z.string()) });

const sessionTokens = z.object({ access_token: z.string(), refresh_token: z.string() });

export type SessionTokens = z.infer<typeof sessionTokens>;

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
export const tokensForApp = async (): Promise<SessionTokens | null> =>
  (await callApi("open-second-session", {})).data;

export async function signInWithTokens(tokens: SessionTokens) {
  const answer = await insist(() => supabase.auth.setSession(tokens));
  // It ends by the service's clock, and a renewed session by this device's.
  if (!answer.error) await supabase.auth.refreshSession();
  return answer;
}
