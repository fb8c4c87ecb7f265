/*
 * Starts and finishes sign-ins that rest on a sent code or link. The first two routes store a
 * challenge and have it sent; /verify redeems it and opens a session for the user it belongs to.
 * The purpose under which a challenge was stored links the two halves, so both must agree on it.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { HostContext } from "../context.ts";
import { type Purpose, redeemCode, redeemLink, sendChallenge } from "./challenges.ts";
import { Refusal } from "./refusals.ts";
import { email, metadata, noPkce, phone, readBody } from "./requests.ts";
import { openSession } from "./sessions.ts";
import { findUser, insertUser } from "./users.ts";

/**
 * Exactly one: with both or neither the two negations are equal, and the body is refused.
 */
const contact = z
  .object({ email: email.optional(), phone: phone.optional() })
  .refine(({ email, phone }) => !email !== !phone, "Give either an email address or a phone number");

/**
 * safeExtend carries the exactly-one rule over, so it holds here and in enterCode as well.
 */
const askForCode = contact.safeExtend({
  create_user: z.boolean().default(true),
  data: metadata.default({}),
  channel: z.literal("sms", "The local backend sends codes only by mail and SMS").optional(),
  ...noPkce,
});

const enterCode = contact.safeExtend({
  type: z.enum(["email", "signup", "magiclink", "sms"]),
  token: z.string(),
});

const openLink = z.object({ type: z.literal("email"), token_hash: z.string() });

/** Signing in by something that was sent: a code or a link. */
export function challengeRoutes(context: HostContext) {
  const { sql } = context;

  async function redeem({ type, token, ...contact }: z.infer<typeof enterCode>) {
    // For an address, /otp stores "signup" or "magiclink" depending on whether it is confirmed.
    // The client says just "email", so both are tried.
    const purposes: Purpose[] = type === "email" ? ["signup", "magiclink"] : [type];
    const user = await findUser(sql, contact);
    return user && redeemCode(context, user, purposes, token);
  }

  return new Hono()
    .post("/otp", async (c) => {
      const { email, phone, create_user, data } = await readBody(c, askForCode);
      await sql.begin(async (tx) => {
        // For an existing account the insert is not what yields the user; the lookup below serves
        // old and new accounts alike.
        if (create_user) await insertUser(tx, { email, phone, userMetadata: data });
        const user = await findUser(tx, { email, phone });
        // Reached when create_user is false and nobody has this address or number.
        if (!user) throw new Refusal("otp_disabled");
        const purpose = user.email_confirmed_at ? "magiclink" : "signup";
        await sendChallenge(context, tx, user, email ? purpose : "sms", c);
      });
      return c.json({});
    })

    .post("/recover", async (c) => {
      const user = await findUser(sql, await readBody(c, z.object({ email, ...noPkce })));
      // The last argument changes only the email_action_type given to the hook. An unknown address
      // is passed over with the same empty reply.
      if (user) await sql.begin((tx) => sendChallenge(context, tx, user, "magiclink", c, "recovery"));
      return c.json({});
    })

    .post("/verify", async (c) => {
      const asked = await readBody(c, z.union([openLink, enterCode]));
      // Parsing strips members a schema does not name, so token_hash is present only if openLink
      // matched. A wrong code, a spent one and an unknown contact all end in otp_expired below.
      const proof = await ("token_hash" in asked ? redeemLink(context, asked.token_hash) : redeem(asked));
      if (!proof) throw new Refusal("otp_expired");
      return c.json(await openSession(context, proof.user_id, "otp", c.req.raw));
    });
}
