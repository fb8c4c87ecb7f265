/*
 * Opens, renews, reads and ends sessions, and lets users change their own password and metadata.
 * /token is the way in, by password or by refresh token; the other routes first call
 * requireSession, which gives them the user and the session id they work with. Password checks and
 * hashing come from secrets.ts, the session's own life from sessions.ts.
 */
import { Hono } from "hono";
import { z } from "zod";
import type { HostContext } from "../context.ts";
import { Refusal } from "./refusals.ts";
import { email, metadata, parse, phone, readBody, unsupported } from "./requests.ts";
import { hashNewPassword, matchesPassword } from "./secrets.ts";
import { openSession, renewSession, requireSession } from "./sessions.ts";
import { describeUser, findUser, getUser, mergeMetadata, setPassword } from "./users.ts";

const grantType = z.enum(["password", "refresh_token"], "The local backend does not support this grant type");
/**
 * Without a scope, signing out ends all of the user's sessions, the present one included.
 */
const signOutScope = z.enum(["global", "local", "others"]).default("global");

/** A malformed address is just another one that has no account. */
const credentials = z.object({
  email: email.optional().catch(undefined),
  phone: phone.optional().catch(undefined),
  password: z.string(),
});

const userChanges = z.object({
  password: z.string().optional(),
  data: metadata.optional(),
  email: unsupported("changing one's email address"),
  phone: unsupported("changing one's phone number"),
});

async function signInWithPassword(
  context: HostContext,
  given: z.infer<typeof credentials>,
  request: Request,
) {
  const user = await findUser(context.sql, given);
  // Runs even when no user was found: the stored hash is then null, the comparison yields null,
  // and that counts as no match. Both cases get the same refusal.
  const matches = await matchesPassword(context.sql, given.password, user?.encrypted_password);
  if (!user || !matches) throw new Refusal("invalid_credentials");
  // In a sign-in by phone given.email is undefined, which neither a stored address nor null
  // equals, so "phone" is chosen.
  const channel = user.email === given.email ? "email" : "phone";
  // Comes after the password check, so only someone who knows the password learns that the account
  // is unconfirmed.
  if (!user[`${channel}_confirmed_at`]) throw new Refusal(`${channel}_not_confirmed`);
  return openSession(context, user.id, "password", request);
}

export function sessionRoutes(context: HostContext) {
  const { sql } = context;
  return new Hono()
    .post("/token", async (c) => {
      if (parse(grantType, c.req.query("grant_type")) === "password") {
        return c.json(await signInWithPassword(context, await readBody(c, credentials), c.req.raw));
      }
      const { refresh_token } = await readBody(c, z.object({ refresh_token: z.string() }));
      return c.json(await renewSession(context, refresh_token, c.req.raw));
    })

    .get("/user", async (c) => {
      const { user } = await requireSession(context, c.req.raw);
      return c.json(describeUser(user));
    })

    .put("/user", async (c) => {
      const { user, sessionId } = await requireSession(context, c.req.raw);
      const { password, data } = await readBody(c, userChanges);
      // An empty password skips this comparison, but hashNewPassword below refuses it as too
      // short.
      if (password && (await matchesPassword(sql, password, user.encrypted_password))) {
        throw new Refusal("same_password");
      }
      const passwordHash = password === undefined ? undefined : await hashNewPassword(sql, password);
      // Password and metadata are stored together or not at all.
      await sql.begin(async (tx) => {
        if (passwordHash) await setPassword(tx, user.id, passwordHash, sessionId);
        if (data) await mergeMetadata(tx, user.id, "user", data);
      });
      // Read again, because the user from requireSession dates from before the changes.
      return c.json(describeUser(await getUser(sql, user.id)));
    })

    .post("/logout", async (c) => {
      const { user, sessionId } = await requireSession(context, c.req.raw);
      // These are fragments, not queries: postgres.js runs nothing until one is awaited, and just
      // the chosen one becomes part of the delete.
      const ended = { global: sql`true`, local: sql`id = ${sessionId}`, others: sql`id <> ${sessionId}` };
      const scope = parse(signOutScope, c.req.query("scope"));
      await sql`delete from auth.sessions where user_id = ${user.id} and ${ended[scope]}`;
      return c.body(null, 204);
    });
}
