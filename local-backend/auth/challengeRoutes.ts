import { Hono } from "hono";
import { z } from "zod";
import type { HostContext } from "../context.ts";
import { redeemCode, redeemLink, sendChallenge } from "./challenges.ts";
import type { Purpose } from "./messages.ts";
import { Refusal } from "./refusals.ts";
import { email, metadata, noPkce, phone, readBody, redirectOf } from "./requests.ts";
import { openSession } from "./sessions.ts";
import { findUser, insertUser } from "./users.ts";

const contact = z
  .object({ email: email.optional(), phone: phone.optional() })
  .refine(({ email, phone }) => !email !== !phone, "Give either an email address or a phone number");

const askForCode = contact.safeExtend({
  create_user: z.boolean().default(true),
  data: metadata.default({}),
  channel: z.literal("sms", "The local backend sends codes only by mail and SMS").optional(),
  ...noPkce,
});

const enterCode = contact.safeExtend({
  type: z.enum(["email", "signup", "magiclink", "recovery", "sms"]),
  token: z.string(),
});

const LINK_REFUSED = {
  error: "access_denied",
  error_code: "otp_expired",
  error_description: "Email link is invalid or has expired",
};

/** Signing in by something that was sent: a code or a link. */
export function challengeRoutes(context: HostContext) {
  const { sql } = context;
  return new Hono()
    .post("/otp", async (c) => {
      const { email, phone, create_user, data } = await readBody(c, askForCode);
      if (create_user) await insertUser(sql, { email, phone, userMetadata: data });
      const user = await findUser(sql, { email, phone });
      if (!user) throw new Refusal("otp_disabled");
      const purpose = user.email_confirmed_at ? "magiclink" : "signup";
      await sendChallenge(context, user, email ? purpose : "sms", redirectOf(c, context.appUrl));
      return c.json({});
    })

    .post("/recover", async (c) => {
      const user = await findUser(sql, await readBody(c, z.object({ email, ...noPkce })));
      if (user) await sendChallenge(context, user, "recovery", redirectOf(c, context.appUrl));
      return c.json({});
    })

    .post("/verify", async (c) => {
      const { type, token, ...contact } = await readBody(c, enterCode);
      const purposes: Purpose[] = type === "email" ? ["signup", "magiclink"] : [type];
      const user = await findUser(sql, contact);
      const proof = user && (await redeemCode(context, user, purposes, token));
      if (!proof) throw new Refusal("otp_expired");
      return c.json(await openSession(context, proof.user_id, "otp", c.req.raw));
    })

    .get("/verify", async (c) => {
      const proof = await redeemLink(context, c.req.query("token") ?? "");
      const target = redirectOf(c, context.appUrl);
      if (proof) {
        const { user: _, ...session } = await openSession(context, proof.user_id, "otp", c.req.raw);
        const fragment = Object.entries({ ...session, type: proof.purpose });
        target.hash = `${new URLSearchParams(fragment.map(([name, value]) => [name, String(value)]))}`;
      } else {
        target.hash = `${new URLSearchParams(LINK_REFUSED)}`;
      }
      return c.redirect(target, 303);
    });
}
