import { z } from "zod";
import { sessionOf, sessionOfToken } from "../_shared/caller.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/**
 * For the phone app, whose mailed link was opened in a browser: a session of its own. Two devices that shared one would end
 * it, since each renewal voids the other's token. Only a session that such a link or a code has just opened gets it.
 */
export const openSecondSession = userFunction({
  name: "open-second-session",
  input: z.object({}),
  rateLimit: { calls: 10, seconds: 3600 },
  async handle({ user, sql, admin, adminForCaller, request }) {
    const [first] = await sql<{ created_at: string }[]>`
      select created_at::text from auth.sessions
      where id = ${sessionOf(request)} and private.has_just_proved_address(id)`;
    if (!first || !user.email) throw new Refusal("sign_in_too_old", "No mailed link has just signed you in.");

    const link = await admin.auth.admin.generateLink({ type: "magiclink", email: user.email });
    if (link.error) throw link.error;
    // Not left to the caller: a link that nobody has opened yet would outlast their signing out.
    const { data, error } = await adminForCaller().auth.verifyOtp({
      type: "email",
      token_hash: link.data.properties.hashed_token,
    });
    if (!data.session) throw error;
    const { access_token, refresh_token } = data.session;
    // As old as the first, or each could open another, and whoever borrowed one would always have just signed in.
    await sql`
      update auth.sessions set created_at = ${first.created_at} where id = ${sessionOfToken(access_token)}`;
    return { data: { access_token, refresh_token } };
  },
});
