import { Refusal, refusalOf } from "./Refusal.ts";
import type { Context } from "./serverFunction.ts";

interface OutsideDeed<Reply> {
  /** The user's, from the field `deedKey`. */
  key: string;
  /** What was asked for, in words that a repeat has too. */
  terms: string;
  /** Tells the service. */
  act(): Promise<Reply>;
  /** Asks the service what came of an earlier `act`; null if nothing did. Some cannot be asked. */
  find?(): Promise<Reply | null>;
}

/** A service that did not answer may have done it. */
export const mayBeDone = (error: unknown) =>
  (refusalOf(error)?.code ?? "UPSTREAM_ERROR") === "UPSTREAM_ERROR";

/**
 * Has an outside service do something once for a user's key. A repeat gets the first reply. Where there is none, because
 * the service or the process failed midway, the service is asked before it is told again; a deed that the user has
 * dropped since is given up instead.
 */
export async function onceOutside<Reply extends object>(
  { sql, user }: Pick<Context, "sql"> & { user: { id: string } },
  { key, terms, act, find }: OutsideDeed<Reply>,
): Promise<Reply> {
  const [{ id, repeated }] = await sql<[{ id: string; repeated: boolean }]>`
    select * from private.begin_deed(${user.id}, ${key}, ${terms}, 'under_way')`;
  let isWanted = true;
  if (repeated) {
    // No call lasts that long.
    const [left] = await sql<{ status: string }[]>`
      update private.deeds set started_at = now()
      where id = ${id} and status in ('under_way', 'dropped') and started_at < now() - interval '5 minutes'
      returning status`;
    isWanted = left?.status !== "dropped";
    if (!left) {
      const [{ reply }] = await sql<
        [{ reply: Reply | null }]
      >`select reply from private.deeds where id = ${id}`;
      if (!reply) throw new Refusal("deed_under_way");
      return reply;
    }
  }

  try {
    const reply = (repeated && (await find?.())) || (isWanted && (await act()));
    if (reply) {
      await sql`update private.deeds set status = 'done', reply = ${sql.json({ ...reply })} where id = ${id}`;
      return reply;
    }
  } catch (error) {
    // The next try need not wait until this one must be over.
    if (mayBeDone(error))
      await sql`update private.deeds set started_at = now() - interval '5 minutes' where id = ${id}`;
    else await sql`delete from private.deeds where id = ${id}`;
    throw error;
  }
  await sql`update private.deeds set status = 'given_up' where id = ${id}`;
  throw new Refusal("deed_given_up");
}
