import type { User } from "@supabase/supabase-js";
import { z } from "zod";
import { sessionOf } from "../_shared/caller.ts";
import { withoutPunctuation } from "../_shared/catalogues/plainDigits.ts";
import { userFunction } from "../_shared/serverFunction.ts";
import { adoptGuestTurns, guestKey } from "../assistant/guests/guestTurns.ts";

/**
 * The code that the first sign-up with this address stored. Anyone can make that one, so it is not believed on a
 * device that has signed up by itself.
 */
function storedInvitation(
  { user_metadata: { invite_code, signup_key } }: User,
  deviceKey: string | undefined,
) {
  return deviceKey && deviceKey !== signup_key ? "" : String(invite_code ?? "");
}

/** Completes a sign-up. Clients also send `userId` and `phone`; both are taken from the token instead. */
export const registerUser = userFunction({
  name: "register-user",
  // An odd code, fingerprint or key is no reason to refuse the rest.
  input: z.object({
    /** Both are taken from the token. */
    userId: z.string().optional(),
    phone: z.string().optional(),
    /** Else the one that the sign-up stored, perhaps in another browser. */
    referralCode: z.string().optional(),
    fingerprint: z.string().length(64).optional().catch(undefined),
    guest_key: guestKey.optional().catch(undefined),
    signup_key: z.string().max(128).optional().catch(undefined),
  }),
  rateLimit: { calls: 30, seconds: 60 },
  async handle({ input, user, sql, request }) {
    const phone = user.phone && user.phone_confirmed_at ? `+${user.phone}` : null;
    const invitation = input.referralCode || storedInvitation(user, input.signup_key);
    // A link may bring along the words behind it, and some paste the whole of what they were sent.
    const [code] = withoutPunctuation(invitation).match(/(?<![+\d])\d{11}(?!\d)/) ?? [""];
    const [account] = await sql<[{ zumi_number: string; has_password: boolean }]>`
      select private.claim_signup_password(${user.id}, ${input.signup_key ?? null}, ${sessionOf(request)}) as has_password,
        private.register_user(${user.id}, ${phone}, ${code}, ${input.fingerprint ?? null}) as zumi_number`;
    // So that the newcomer's first tap on My AI need not wait for it.
    await sql`select private.find_or_create_personal_chat(${user.id}, 'my_ai')`;
    if (input.guest_key) await adoptGuestTurns(sql, input.guest_key, user.id);
    return { data: account };
  },
});
