import type { Sql } from "postgres";
import type { Turn } from "../../_shared/ports/languageModel.ts";

type Session = { id: string; turns: Turn[] };

/** Who talks with whom. `avatarId` names the persona. */
type Pair = { userId: string; avatarId: string };

/** A session that has expired, or is somebody else's, is not found. */
export async function findSession(sql: Sql, { userId, avatarId }: Pair, id: string | null | undefined) {
  const [session] = await sql<Session[]>`
    select id, turns from private.persona_sessions
    where id = ${id ?? null} and user_id = ${userId} and avatar_id = ${avatarId}`;
  return session;
}

/** For a caller that names no session: a long silence ends one. */
export async function latestSession(sql: Sql, { userId, avatarId }: Pair) {
  const [session] = await sql<Session[]>`
    select id, turns from private.persona_sessions
    where user_id = ${userId} and avatar_id = ${avatarId} and updated_at > now() - interval '10 minutes'
    order by updated_at desc limit 1`;
  return session;
}

/** Gives the session's id, which is a new one unless the session was found. */
export async function keepSession(
  sql: Sql,
  { userId, avatarId }: Pair,
  session: Session | undefined,
  turns: Turn[],
) {
  const id = session?.id ?? crypto.randomUUID();
  // A cut can split an emoji, and PostgreSQL refuses half of one in JSON.
  const remembered = turns.map((turn) => ({ ...turn, content: turn.content.toWellFormed() }));
  await sql`
    insert into private.persona_sessions (id, user_id, avatar_id, turns)
    values (${id}, ${userId}, ${avatarId}, ${JSON.stringify(remembered)}::text::jsonb)
    on conflict (id) do update set turns = excluded.turns, updated_at = now()`;
  return id;
}
