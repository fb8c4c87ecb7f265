import { randomInt } from "node:crypto";
import { sql } from "../backend.ts";

type User = { id: string };

/** Gives the user a verified phone number of their own, and returns its digits. */
export async function givePhone(user: User) {
  const digits = `614${randomInt(1e9, 1e10)}`;
  await sql`select private.record_verified_phone(${user.id}, ${`+${digits}`})`;
  return digits;
}

/** Who of the two has confirmed, in the order given. Undefined while the pair has no row. */
export async function confirmations(first: User, second: User) {
  const [row] = await sql<{ a_confirmed: boolean; b_confirmed: boolean }[]>`
    select a_confirmed, b_confirmed from friendships
    where user_a_id in (${first.id}, ${second.id}) and user_b_id in (${first.id}, ${second.id})`;
  const sides = row && [row.a_confirmed, row.b_confirmed];
  return first.id < second.id ? sides : sides?.toReversed();
}
