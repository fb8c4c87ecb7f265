/*
 * Keeps a guest's progress in the session store, so that a reload can resume it. A pending
 * verification comes first and a guest session follows, each under a key that ends in the invite
 * token. Reads pass through the schemas, so stored data is checked before use.
 */
import * as z from "zod/mini";
import { sessionStore } from "@/platform/deviceStore";

const guestVerificationKey = (inviteToken: string) => `guest_verif_${inviteToken}`;
/**
 * `findGuestSession` recognises sessions by the part before the token, so no other kind of entry
 * may begin with it.
 */
const guestSessionKey = (inviteToken: string) => `guest_session_${inviteToken}`;
export const guestBannerDismissKey = (guestSessionId: string) => `guest_banner_dismiss_${guestSessionId}`;

const verificationSchema = z.object({
  verification_id: z.string(),
  /** In epoch milliseconds. */
  expires_at: z.number(),
  email: z.string(),
  name: z.string(),
});

export const admissionSchema = z.object({
  session_token: z.string().check(z.minLength(1)),
  guest_session_id: z.string(),
  agora: z.unknown(),
  meeting: z.object({ meeting_id: z.string(), host_name: z.nullish(z.string()) }),
});

/**
 * Adds what the server's answer lacks: the guest's name, and the invite token from which
 * `keepGuestSession` makes the key.
 */
const guestSessionSchema = z.extend(admissionSchema, { guest_name: z.string(), invite_token: z.string() });

export type GuestVerification = z.infer<typeof verificationSchema>;
export type GuestSession = z.infer<typeof guestSessionSchema>;

export const keepVerification = (inviteToken: string, verification: GuestVerification) =>
  sessionStore.setJson(guestVerificationKey(inviteToken), verification);

export const forgetVerification = (inviteToken: string) =>
  sessionStore.remove(guestVerificationKey(inviteToken));

/** The code that this tab is waiting for, unless it has expired. */
export function pendingVerification(inviteToken: string): GuestVerification | null {
  const verification = sessionStore.getJson(guestVerificationKey(inviteToken), verificationSchema);
  // A code that expires at this very millisecond counts as expired, and its entry is removed
  // below.
  if (verification && verification.expires_at > Date.now()) return verification;
  forgetVerification(inviteToken);
  return null;
}

export const keepGuestSession = (session: GuestSession) =>
  sessionStore.setJson(guestSessionKey(session.invite_token), session);

/** The guest whom this tab has verified, by either token. */
export function findGuestSession(sessionToken: string, inviteToken: string | null): GuestSession | null {
  // The session token isn't part of the key, so each stored session has to be read to compare it.
  // The invite token is compared through the key. The first match is returned, and a null
  // `inviteToken` leaves only the session token to match by.
  for (const key of sessionStore.keys().filter((each) => each.startsWith(guestSessionKey("")))) {
    const session = sessionStore.getJson(key, guestSessionSchema);
    if (
      session &&
      (session.session_token === sessionToken || (inviteToken && key === guestSessionKey(inviteToken)))
    )
      return session;
  }
  return null;
}
