import { Hono } from "hono";
import { z } from "zod";
import type { HostContext } from "../context.ts";
import { sendChallenge } from "./challenges.ts";
import { Refusal } from "./refusals.ts";
import { email, metadata, noPkce, readBody, unsupported } from "./requests.ts";
import { hashNewPassword } from "./secrets.ts";
import { openSession } from "./sessions.ts";
import { describeUser, findUser, insertUser } from "./users.ts";

const signUp = z.object({
  email: email.optional(),
  password: z.string().default(""),
  data: metadata.default({}),
  phone: unsupported("signing up with a phone and a password"),
  ...noPkce,
});

const resend = z.object({
  type: z.literal("signup", "The local backend resends only sign-up mails"),
  email,
  ...noPkce,
});

export function signUpRoutes(context: HostContext) {
  const { sql } = context;
  return new Hono()
    .post("/signup", async (c) => {
      const { email, password, data } = await readBody(c, signUp);
      if (!email) throw new Refusal("anonymous_provider_disabled");
      const passwordHash = await hashNewPassword(sql, password);

      const { created, waiting } = await sql.begin(async (tx) => {
        const created = await insertUser(tx, { email, passwordHash, userMetadata: data });
        // Another attempt changes nothing of an unconfirmed account, but sends its mail again.
        const user = created ?? (await findUser(tx, { email }));
        if (!user || user.email_confirmed_at) return { created };
        await sendChallenge(context, tx, user, "signup", c);
        return { waiting: user };
      });
      if (created) return c.json(await openSession(context, created.id, "password", c.req.raw));
      if (waiting) return c.json(describeUser(waiting));

      // The address is taken. The reply tells nothing of its account; the client sees no identities and resends.
      return c.json({
        id: crypto.randomUUID(),
        aud: "authenticated",
        email,
        app_metadata: {},
        user_metadata: data,
        identities: [],
        created_at: new Date(),
      });
    })

    .post("/resend", async (c) => {
      const user = await findUser(sql, await readBody(c, resend));
      if (user && !user.email_confirmed_at) {
        await sql.begin((tx) => sendChallenge(context, tx, user, "signup", c));
      }
      return c.json({});
    });
}
