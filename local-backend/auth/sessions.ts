import { z } from "zod";
import type { HostContext } from "../context.ts";
import { Refusal } from "./refusals.ts";
import { addressOf } from "./requests.ts";
import { hashToken, newToken } from "./secrets.ts";
import { type Database, describeUser, getUser, type User } from "./users.ts";

const ACCESS_TOKEN_SECONDS = 3600;

const sessionClaims = z.object({ sub: z.guid(), session_id: z.guid() });

type Session = { id: string; user_id: string; generation: number };

/** What a session shows of the device that opened it, or renewed it last. */
const deviceOf = (request: Request) => ({
  user_agent: request.headers.get("user-agent"),
  ip: addressOf(request),
});

/** "otp" stands for any code or link that was sent. */
export function openSession(
  { sql, tokens }: HostContext,
  userId: string,
  method: "password" | "otp",
  request: Request,
) {
  const session = { id: crypto.randomUUID(), user_id: userId, generation: 0 };
  return sql.begin(async (tx) => {
    await tx`update auth.users set last_sign_in_at = now() where id = ${userId}`;
    await tx`insert into auth.sessions ${tx({ ...session, ...deviceOf(request) })}`;
    await tx`insert into auth.mfa_amr_claims values (${session.id}, ${method})`;
    return issueTokens(tx, tokens, session);
  });
}

/**
 * Every renewal replaces the refresh token. The one just replaced still works, because its holder may
 * have lost the reply to a reload. An older one can only be a copy, and ends the session.
 */
export async function renewSession({ sql, tokens }: HostContext, refreshToken: string, request: Request) {
  const renewed = await sql.begin(async (tx) => {
    const [session] = await tx<(Session & { presented: number })[]>`
      select s.id, s.user_id, s.generation, t.generation as presented
      from auth.refresh_tokens t join auth.sessions s on s.id = t.session_id
      where t.token_hash = ${hashToken(refreshToken)}
      for update of s`;
    if (!session) throw new Refusal("refresh_token_not_found");

    const generation = session.presented + 1;
    if (generation < session.generation) {
      await tx`delete from auth.sessions where id = ${session.id}`;
      return null;
    }
    await tx`
      update auth.sessions set ${tx({ generation, ...deviceOf(request) })}, refreshed_at = now() at time zone 'UTC'
      where id = ${session.id}`;
    return issueTokens(tx, tokens, { ...session, generation });
  });
  // Thrown out here so that the session's end is committed.
  if (!renewed) throw new Refusal("refresh_token_already_used");
  return renewed;
}

async function issueTokens(db: Database, tokens: HostContext["tokens"], session: Session) {
  const account = await getUser(db, session.user_id);
  if (account.banned_until && account.banned_until > new Date()) throw new Refusal("user_banned");
  const refreshToken = newToken();
  await db`
    insert into auth.refresh_tokens (token_hash, session_id, generation)
    values (${hashToken(refreshToken)}, ${session.id}, ${session.generation})`;
  const user = describeUser(account);
  const { aud, email, phone, app_metadata, user_metadata, is_anonymous } = user;
  const profile = { aud, email, phone, app_metadata, user_metadata, is_anonymous };
  return {
    access_token: await tokens.sign(
      { role: "authenticated", sub: user.id, session_id: session.id, ...profile },
      ACCESS_TOKEN_SECONDS,
    ),
    token_type: "bearer",
    expires_in: ACCESS_TOKEN_SECONDS,
    expires_at: Math.floor(Date.now() / 1000) + ACCESS_TOKEN_SECONDS,
    refresh_token: refreshToken,
    user,
  };
}

export async function bearerClaims({ tokens }: HostContext, request: Request) {
  const token = request.headers.get("authorization")?.match(/^Bearer (.+)$/i)?.[1];
  if (!token) throw new Refusal("no_authorization");
  const claims = await tokens.verify(token);
  if (!claims) throw new Refusal("bad_jwt");
  return claims;
}

/** A token outlives its session by up to an hour, so the session is looked up every time. */
export async function requireSession(context: HostContext, request: Request) {
  const claims = sessionClaims.safeParse(await bearerClaims(context, request)).data;
  if (!claims) throw new Refusal("bad_jwt", "invalid claim: missing sub claim");
  const [user] = await context.sql<User[]>`
    select u.* from auth.sessions s join auth.users u on u.id = s.user_id
    where s.id = ${claims.session_id} and u.id = ${claims.sub}`;
  if (!user) throw new Refusal("session_not_found");
  return { user, sessionId: claims.session_id };
}
