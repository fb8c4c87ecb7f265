import type { Sql } from "postgres";
import { z } from "zod";
import { digest } from "../../_shared/digest.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { uncountCaller, withinCallerLimit } from "../../_shared/rateLimit.ts";

const GUEST_TURN_LIMIT = 5;
/** A fingerprint is only the device's word, so the guests of one network also share a day's turns. */
const TURNS_A_DAY = { calls: GUEST_TURN_LIMIT, seconds: 24 * 3600 };

const limitReached = () => new Refusal("FORBIDDEN", "Guest turn limit reached. Sign up to keep chatting.");

/** The random key that a device keeps for its guest's history. Whoever holds it is that guest. */
export const guestKey = z.string().min(32).max(128);

type Guest = { fingerprint: string | undefined; address: string | null };

/**
 * Counts the turn before the work, so that requests side by side cannot pass the limit. A failure is free:
 * else a model that is down for a minute would use up the day of everyone in the network.
 */
export async function asGuestTurn<T>(
  sql: Sql,
  { fingerprint, address }: Guest,
  work: () => Promise<T>,
): Promise<T> {
  const [{ guest, claimed }] = await sql<[{ guest: string; claimed: boolean }]>`
    select guest, private.claim_guest_turn(guest, ${GUEST_TURN_LIMIT}) as claimed
    from concat_ws(' ', private.network_of(${address}), ${fingerprint ?? null}::text) as guest`;
  if (!claimed) throw limitReached();
  const neighbours = { userId: undefined, address };
  const isCounted = await withinCallerLimit(sql, "guest-turns", neighbours, TURNS_A_DAY);
  try {
    if (!isCounted) throw limitReached();
    return await work();
  } catch (error) {
    await sql`update private.guest_turn_counts set turns = turns - 1 where guest = ${guest}`;
    if (isCounted) await uncountCaller(sql, "guest-turns", neighbours, TURNS_A_DAY);
    throw error;
  }
}

export async function storeGuestTurn(sql: Sql, key: string, question: string, answer: string) {
  await sql`
    insert into private.guest_turns (key_digest, question, answer)
    values (${await digest(key)}, ${question}, ${answer})`;
}

export async function readGuestTurns(sql: Sql, key: string) {
  return sql<{ question: string; answer: string }[]>`
    select question, answer from private.guest_turns where key_digest = ${await digest(key)} order by id`;
}

export async function deleteGuestTurns(sql: Sql, key: string) {
  await sql`delete from private.guest_turns where key_digest = ${await digest(key)}`;
}

export async function adoptGuestTurns(sql: Sql, key: string, userId: string) {
  await sql`select private.adopt_guest_turns(${userId}, ${await digest(key)})`;
}
