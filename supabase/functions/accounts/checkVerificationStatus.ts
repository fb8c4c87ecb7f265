import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { publicFunction } from "../_shared/serverFunction.ts";

type Status = { verified: boolean; account_status: string };

const UNVERIFIED: Status = { verified: false, account_status: "pending_verification" };

export const checkVerificationStatus = publicFunction({
  name: "check-verification-status",
  whileHeld: "Signing in.",
  input: z.object({ email: z.string().trim().toLowerCase().max(320).optional() }),
  // A waiting screen asks every three seconds.
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { email }, user, sql }) {
    if (!user && !email) throw new Refusal("VALIDATION_ERROR", "Sign in, or give an email address.");

    // For the screen that waits for a mailed link. A visitor learns of no other address that it is known.
    const [status] = await sql<Status[]>`
      select private.has_proved_email(id) as verified, account_status
      from auth.users join public.users on user_id = id
      where ${
        user
          ? sql`id = ${user.id} and coalesce(email_confirmed_at, phone_confirmed_at) is not null`
          : sql`id = private.account_at(${email ?? null}) and private.has_proved_email(id)
              and email_confirmed_at > now() - interval '1 hour'`
      }`;
    return { data: status ?? UNVERIFIED };
  },
});
