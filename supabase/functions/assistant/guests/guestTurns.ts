import type { Sql } from "postgres";
import { z } from "zod";
import { digest } from "../../_shared/digest.ts";
import { Refusal } from "../../_shared/Refusal.ts";
import { withinRateLimit } from "../../_shared/rateLimit.ts";

const GUEST_TURN_LIMIT = 5;
/** A fingerprint is only the device's word, so all the guests of one address share a day's turns. */
const TURNS_PER_ADDRESS = { calls: 2 * GUEST_TURN_LIMIT, seconds: 24 * 3600 };

const limitReached = () => new Refusal("FORBIDDEN", "Guest turn limit reached. Sign up to keep chatting.");

/** The random key that a device keeps for its guest's history. Whoever holds it is that guest. */
export const guestKey = z.string().min(32).max(128);

type Guest = { fingerprint: string | undefined; address: string };

/**
 * Counts the turn before the work, so that requests side by side cannot pass the limit. A failure is free:
 * else a model that is down for a minute would use up the day of everyone behind the address.
 */
export async function asGuestTurn<T>(
  sql: Sql,
  { fingerprint, address }: Guest,
  work: () => Promise<T>,
): Promise<T> {
  const guest = fingerprint ?? (await digest(address));
  const sharedCount = `guest-turns:${address}`;
  const [{ claimed }] = await sql<[{ claimed: boolean }]>`
    select private.claim_guest_turn(${guest}, ${GUEST_TURN_LIMIT}) as claimed`;
  if (!claimed) throw limitReached();
  try {
    if (!(await withinRateLimit(sql, sharedCount, TURNS_PER_ADDRESS))) throw limitReached();
    return await work();
  } catch (error) {
    await sql`
      with own as (update private.guest_turn_counts set turns = turns - 1 where guest = ${guest})
      update private.rate_limits set calls = calls - 1 where key = ${sharedCount}`;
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
