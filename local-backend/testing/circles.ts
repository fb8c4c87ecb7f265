import { sql } from "./backend.ts";

/** Adds members at a VIP level to the owner's first circle. They are bare accounts, which cannot sign in. */
export async function addDirectMembers(owner: { id: string }, count: number, level: string) {
  const members = await sql<{ id: string }[]>`
    insert into auth.users (id, email)
    select gen_random_uuid(), gen_random_uuid() || '@example.com' from generate_series(1, ${count})
    returning id`;
  const ids = members.map(({ id }) => id);
  await sql`update user_profiles set vip_level = ${level} where user_id in ${sql(ids)}`;
  await sql`
    insert into referral_relationships (referrer_id, referred_id, circle_level)
    select ${owner.id}, user_id, 1 from user_profiles where user_id in ${sql(ids)}`;
}
