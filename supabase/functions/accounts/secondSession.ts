import { z } from "zod";
import { sessionOf } from "../_shared/caller.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { userFunction } from "../_shared/serverFunction.ts";

/**
 * For the phone app, whose mailed link was opened in a browser: the secret of a link that opens it a session of its own. Two
 * devices that shared one would end it, since each renewal voids the other's token. Only a session that such a link or a
 * code has just opened gets it.
 */
export const openSecondSession = userFunction({
  name: "open-second-session",
  input: z.object({}),
  rateLimit: { calls: 10, seconds: 3600 },
  async handle({ user, sql, admin, request }) {
    const [{ may_open }] = await sql<[{ may_open: boolean }]>`
      select private.has_just_proved_address(${sessionOf(request)}) as may_open`;
    if (!may_open || !user.email)
      throw new Refusal("sign_in_too_old", "No mailed link has just signed you in.");
    const { data, error } = await admin.auth.admin.generateLink({ type: "magiclink", email: user.email });
    if (error) throw error;
    return { data: { token_hash: data.properties.hashed_token } };
  },
});
