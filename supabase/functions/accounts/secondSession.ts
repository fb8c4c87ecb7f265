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
    const [first] = await sql<{ created_at: string; last_user_agent: string; last_address: string }[]>`
      select created_at::text, last_user_agent, last_address::text
      from auth.sessions join private.sign_in_facts using (user_id)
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
    const { created_at, ...facts } = first;
    // As old as the first, or each could open another, and whoever borrowed one would always have just signed in.
    await sql`update auth.sessions set created_at = ${created_at} where id = ${sessionOfToken(access_token)}`;
    // Nor did the user sign in from this server.
    await sql`update private.sign_in_facts set ${sql(facts)} where user_id = ${user.id}`;
    return { data: { access_token, refresh_token } };
  },
});
