import type { ISql } from "postgres";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

const { alice, wei, sofia, kenji, owner } = demoUsers;

/** Fifteen members at CV earn Alice her V. */
const MENTORS = [
  ...[
    "Amara Okafor",
    "Lucas Meyer",
    "林晓雨",
    "Priya Nair",
    "Noah Bennett",
    "Camille Roux",
    "王浩然",
    "Hana Kim",
  ],
  ...["Mateo Silva", "Ingrid Berg", "Omar Haddad", "赵敏", "Ethan Brooks", "Giulia Conti", "Arif Rahman"],
];

type Stage = "pending" | "kyc_done" | "activated";

/** Bare accounts, which cannot sign in. Gives their ids. */
async function createPeople(sql: ISql, names: string[]) {
  const people = await sql<{ id: string }[]>`
    insert into auth.users (id, email, raw_user_meta_data)
    select gen_random_uuid(), gen_random_uuid() || '@example.com', jsonb_build_object('display_name', name)
    from unnest(${names}::text[]) as name
    returning id`;
  return people.map(({ id }) => id);
}

async function invite(sql: ISql, referrerId: string, memberIds: string[], stage: Stage) {
  await sql`
    update users set kyc_status = ${stage === "pending" ? "unverified" : "verified"}
    where user_id in ${sql(memberIds)}`;
  await sql`
    insert into private.user_referrers (user_id, referrer_id)
    select id, ${referrerId} from unnest(${memberIds}::uuid[]) as id`;
  await sql`select private.advance_referrals(id, ${stage}) from unnest(${memberIds}::uuid[]) as id`;
}

/** Spreads what has just happened over the past weeks, in its order. */
async function backdate(sql: ISql, table: string) {
  await sql`
    update ${sql(table)} as moved set created_at = now() - age * interval '41 hours'
    from (select id, row_number() over (order by created_at desc) as age from ${sql(table)}) as aged
    where aged.id = moved.id`;
}

export async function seedCircles({ sql }: SeedContext) {
  const mentors = await createPeople(sql, MENTORS);
  await invite(sql, alice.id, mentors, "activated");
  await invite(sql, alice.id, [wei.id], "activated");
  await invite(sql, wei.id, await createPeople(sql, ["李娜", "周杰", "Mia Foster"]), "activated");
  await invite(sql, wei.id, await createPeople(sql, ["孙悦"]), "kyc_done");
  await invite(sql, alice.id, [sofia.id], "activated");
  await invite(sql, sofia.id, await createPeople(sql, ["Diego Torres"]), "pending");
  await invite(sql, alice.id, await createPeople(sql, ["Tom Becker"]), "kyc_done");
  await invite(sql, alice.id, [kenji.id], "pending");
  await backdate(sql, "referral_relationships");
  await backdate(sql, "points_ledger");

  await sql`select private.set_vip_level(id, 'cv', 'natural_promotion') from unnest(${mentors}::uuid[]) as id`;
  await sql`select private.set_vip_level(${alice.id}, private.natural_vip_level(${alice.id}), 'natural_promotion')`;

  // Really earning fifteen CVs takes 22,500 accounts. So that Alice stays V however old the database gets, the
  // mentors' warning never runs out, and her protégé has no verdict ahead.
  await sql`update user_profiles set demotion_warning_since = '2999-01-01' where user_id in ${sql(mentors)}`;
  await sql`
    insert into vip_authorizations (
      authorizer_user_id, authorized_user_id, authorized_pseudo_level, authorized_at, expires_at,
      milestones_passed
    ) values (${alice.id}, ${wei.id}, 'pseudo_cv', now() - interval '12 days', now() + interval '258 days', 3)`;
  await sql`select private.set_vip_level(${wei.id}, 'pseudo_cv', 'pseudo_authorized')`;

  await sql`
    insert into vip_nominations (
      nominator_user_id, nominee_user_id, target_level, nominator_role, status, benefits_active, notes,
      expires_at, created_at
    ) values
      (${alice.id}, ${kenji.id}, 'cv', 'vip', 'pending', false, 'Runs our Tokyo meetups.',
        null, now() - interval '1 day'),
      (${alice.id}, ${sofia.id}, 'cv', 'vip', 'approved', true, null,
        now() + interval '175 days', now() - interval '5 days'),
      (${owner.id}, ${alice.id}, 'v1', 'country_head', 'pending', false, 'The fastest-growing circle this quarter.',
        null, now() - interval '3 days')`;
  await sql`insert into private.country_heads (user_id, country_code) values (${owner.id}, ${owner.country})`;
}
