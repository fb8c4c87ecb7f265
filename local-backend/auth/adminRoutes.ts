/*
 * Lets holders of the service role create, look up, change and delete users, and make sign-in
 * links for them. A request passes the role check first, then its path id or body goes through a
 * zod schema, and only then does a handler touch auth.users. Creating and changing run in one
 * transaction each, so a refusal halfway undoes the earlier steps. Refusals are thrown, and
 * startAuth turns them into responses.
 */
import { type Context, Hono } from "hono";
import { z } from "zod";
import type { HostContext } from "../context.ts";
import { makeLink } from "./challenges.ts";
import { Refusal } from "./refusals.ts";
import { email, metadata, parse, phone, readBody } from "./requests.ts";
import { hashNewPassword } from "./secrets.ts";
import { bearerClaims } from "./sessions.ts";
import {
  confirmUser,
  type Database,
  describeUser,
  findUser,
  getUser,
  insertUser,
  mergeMetadata,
  setPassword,
} from "./users.ts";

/**
 * Strict, so an unknown member is refused instead of ignored, and the schemas extended from this
 * one stay strict. Every member is optional.
 */
const attributes = z
  .strictObject({
    email,
    phone,
    password: z.string(),
    email_confirm: z.boolean(),
    phone_confirm: z.boolean(),
    user_metadata: metadata,
    app_metadata: metadata,
  })
  .partial();

/**
 * "24h" and "none" pass, "90m" and "1.5h" do not. The text is later cast to a Postgres interval as
 * it stands.
 */
const changes = attributes.extend({
  ban_duration: z
    .string()
    .regex(/^(none|\d{1,7}h)$/, 'The local backend takes a ban in whole hours, such as "24h", or "none"')
    .optional(),
});

/**
 * Both may be given here, unlike in the contact schema of challengeRoutes.ts, which takes exactly
 * one.
 */
const newUser = attributes
  .extend({ id: z.guid().optional() })
  .refine(({ email, phone }) => email || phone, "Cannot create a user without either an email or phone");

const link = z.object({ type: z.literal("magiclink"), email });

const deletion = z.object({
  should_soft_delete: z.literal(false, "The local backend does not support soft deletion").optional(),
});

/**
 * False counts the same as absent: nothing here takes a confirmation back. The user is read again
 * at the end so that the reply shows what the transaction has written so far.
 */
async function confirmAsAsked(db: Database, id: string, asked: z.infer<typeof attributes>) {
  if (asked.email_confirm) await confirmUser(db, id, "email");
  if (asked.phone_confirm) await confirmUser(db, id, "phone");
  return describeUser(await getUser(db, id));
}

export function adminRoutes(context: HostContext) {
  const { sql } = context;
  // A malformed id is refused as validation_failed before it reaches the database.
  const userInPath = (c: Context) => getUser(sql, parse(z.guid(), c.req.param("id")));

  return new Hono()
    .use(async (c, next) => {
      // Hono runs handlers in the order of registration, so this check must stay above the routes
      // it guards.
      const { role } = await bearerClaims(context, c.req.raw);
      if (role !== "service_role") throw new Refusal("not_admin");
      await next();
    })

    .post("/users", async (c) => {
      const asked = await readBody(c, newUser);
      const passwordHash =
        asked.password === undefined ? undefined : await hashNewPassword(sql, asked.password);
      // The password was hashed before this, so one that is too short is refused before a
      // transaction opens.
      const created = await sql.begin(async (tx) => {
        const { user_metadata: userMetadata, app_metadata: appMetadata } = asked;
        const user = await insertUser(tx, { ...asked, passwordHash, userMetadata, appMetadata });
        if (!user) throw new Refusal(asked.email ? "email_exists" : "phone_exists");
        return confirmAsAsked(tx, user.id, asked);
      });
      return c.json(created);
    })

    .post("/generate_link", async (c) => {
      const { type, email } = await readBody(c, link);
      const user = await findUser(sql, { email });
      if (!user) throw new Refusal("user_not_found");
      // makeLink replaces the user's earlier "magiclink" challenge without any pause, so a code or
      // link mailed before stops working.
      return c.json({
        ...describeUser(user),
        hashed_token: await makeLink(context, user),
        verification_type: type,
      });
    })

    .get("/users/:id", async (c) => c.json(describeUser(await userInPath(c))))

    .put("/users/:id", async (c) => {
      const { id } = await userInPath(c);
      const asked = await readBody(c, changes);
      const updated = await sql.begin(async (tx) => {
        for (const channel of ["email", "phone"] as const) {
          const value = asked[channel];
          if (!value) continue;
          const holder = await findUser(tx, { [channel]: value });
          // The user may hold the value already: sending one's present address again is no
          // conflict.
          if (holder && holder.id !== id) throw new Refusal(`${channel}_exists`);
          await tx`update auth.users set ${tx(channel)} = ${value}, updated_at = now() where id = ${id}`;
        }
        if (asked.password !== undefined)
          await setPassword(tx, id, await hashNewPassword(tx, asked.password));
        if (asked.ban_duration) {
          const hours = asked.ban_duration === "none" ? null : asked.ban_duration;
          // For "24h" the ban ends a day from now. For "none" hours is null, and now() plus null
          // is null, which lifts the ban.
          await tx`update auth.users set banned_until = now() + ${hours}::interval where id = ${id}`;
        }
        if (asked.user_metadata) await mergeMetadata(tx, id, "user", asked.user_metadata);
        if (asked.app_metadata) await mergeMetadata(tx, id, "app", asked.app_metadata);
        return confirmAsAsked(tx, id, asked);
      });
      return c.json(updated);
    })

    .delete("/users/:id", async (c) => {
      const { id } = await userInPath(c);
      // A missing or unreadable body arrives as undefined, which optional() lets through, so a
      // plain DELETE works.
      await readBody(c, deletion.optional());
      await sql`delete from auth.users where id = ${id}`;
      return c.json({});
    });
}
