import type { ISql } from "postgres";
import { sql } from "../backend.ts";

type Person = { id: string };

/**
 * Adds members at a VIP level to the owner's first circle, activated unless told otherwise, and gives their ids.
 * They are bare accounts, which cannot sign in, and earn the owner no points.
 */
export async function addDirectMembers(owner: Person, count: number, level: string, status = "activated") {
  const members = await sql<{ id: string }[]>`
    insert into auth.users (id, email)
    select gen_random_uuid(), gen_random_uuid() || '@example.com' from generate_series(1, ${count})
    returning id`;
  const ids = members.map(({ id }) => id);
  await sql`update user_profiles set vip_level = ${level} where user_id in ${sql(ids)}`;
  await sql`
    insert into referral_relationships (referrer_id, referred_id, circle_level, status, is_valid)
    select ${owner.id}, user_id, 1, ${status}, ${status === "activated"}
    from user_profiles where user_id in ${sql(ids)}`;
  return ids;
}

/** As a sign-up through the referrer's link does. */
export async function bindReferrer(member: Person, referrer: { zumiNumber: string }) {
  await sql`select private.bind_referrer(${member.id}, ${referrer.zumiNumber})`;
}

export async function setVipLevel(user: Person, level: string) {
  await sql`select private.set_vip_level(${user.id}, ${level}, 'test')`;
}

export async function vipLevelOf(user: Person, db: ISql = sql) {
  const [profile] = await db<[{ vip_level: string }]>`
    select vip_level from user_profiles where user_id = ${user.id}`;
  return profile.vip_level;
}

/** Gives the nomination's id. */
export async function nominate(nominator: Person, nominee: Person, status = "pending") {
  const [nomination] = await sql<[{ id: string }]>`
    insert into vip_nominations (nominator_user_id, nominee_user_id, target_level, status, benefits_active)
    values (${nominator.id}, ${nominee.id}, 'cv', ${status}, ${status === "approved"}) returning id`;
  return nomination.id;
}
