import { randomUUID } from "node:crypto";
import type { ISql } from "postgres";
import { expect, test } from "vitest";
import { inRolledBackTransaction, sql } from "../../../local-backend/testing/backend.ts";
import { noticesOf } from "../../../local-backend/testing/features/chats.ts";
import {
  addDirectMembers,
  bindReferrer,
  setVipLevel,
  vipLevelOf,
} from "../../../local-backend/testing/features/circles.ts";
import { createUser, passIdentityCheck, type TestUser } from "../../../local-backend/testing/users.ts";

async function mentorAndMember(level = "v") {
  const [mentor, member] = await Promise.all([createUser(), createUser()]);
  await Promise.all([setVipLevel(mentor, level), bindReferrer(member, mentor), passIdentityCheck(member)]);
  return { mentor, member };
}

const authorize = (caller: TestUser, { zumiNumber }: { zumiNumber: string }, change = {}) =>
  caller.client.rpc("authorize_pseudo_vip", {
    p_authorizer_user_id: caller.id,
    p_authorized_zumi_number: zumiNumber,
    p_authorized_pseudo_level: "pseudo_cv",
    p_idempotency_key: randomUUID(),
    ...change,
  });

async function judgeOnDay(tx: ISql, member: TestUser, day: number) {
  await tx`select private.lock_vip_levels()`;
  await tx`
    update vip_authorizations set authorized_at = now() - ${day} * interval '1 day'
    where authorized_user_id = ${member.id}`;
  await tx`select private.run_job('judge-vip-evaluations')`;
  return vipLevelOf(member, tx);
}

test("the backend repeats every check of a grant, and only the two parties see or end it", async () => {
  const { mentor, member } = await mentorAndMember();
  const [stranger, unverified, formal] = await Promise.all([createUser(), createUser(), createUser()]);
  await Promise.all([
    bindReferrer(unverified, mentor),
    bindReferrer(formal, mentor),
    passIdentityCheck(formal),
  ]);
  await setVipLevel(formal, "cv");

  const refused = {
    not_the_authorizer: authorize(stranger, member, { p_authorizer_user_id: mentor.id }),
    authorizer_level_too_low: authorize(formal, member),
    wrong_pseudo_level: authorize(mentor, member, { p_authorized_pseudo_level: "pseudo_v" }),
    authorized_not_found: authorize(mentor, { zumiNumber: "1" }),
    cannot_authorize_self: authorize(mentor, mentor),
    not_in_first_circle: authorize(mentor, stranger),
    authorized_not_verified: authorize(mentor, unverified),
    authorized_already_vip: authorize(mentor, formal),
  };
  for (const [code, call] of Object.entries(refused)) {
    expect((await call).error?.message).toBe(`authorize_pseudo_vip: ${code}`);
  }
  expect(await vipLevelOf(member)).toBe("none");

  const { data: id } = await authorize(mentor, member, { p_idempotency_key: "once" }).throwOnError();
  expect((await authorize(mentor, member, { p_idempotency_key: "once" })).data).toBe(id);
  expect((await authorize(mentor, member)).error?.message).toContain("already_under_authorization");

  const progress = ({ client }: TestUser) =>
    client.rpc("compute_pseudo_vip_progress", { p_user_id: member.id, p_pseudo_level: "pseudo_cv" });
  expect((await progress(mentor)).data).toEqual({ type: "cv_dual_layer", first_layer: 0, second_layer: 0 });
  expect((await progress(stranger)).error?.code).toBe("42501");

  const cancel = (caller: TestUser, named: TestUser) =>
    caller.client.rpc("cancel_pseudo_vip", {
      p_authorizer_user_id: named.id,
      p_authorization_id: id,
      p_reason: "manual_cancel",
    });
  await Promise.all([cancel(stranger, mentor), cancel(stranger, stranger)]);
  expect(await vipLevelOf(member)).toBe("pseudo_cv");
  await cancel(mentor, mentor).throwOnError();
  expect(await vipLevelOf(member)).toBe("none");

  await authorize(mentor, member).throwOnError();
  expect(await noticesOf(member)).toEqual([expect.stringContaining("a VIP level on trial")]);
});

test("an evaluation that was cancelled goes on where it stopped", async () => {
  const { mentor, member } = await mentorAndMember();
  const { data: id } = await authorize(mentor, member).throwOnError();
  await sql`
    update vip_authorizations set authorized_at = now() - interval '100 days', milestones_passed = 1 where id = ${id}`;
  await mentor.client
    .rpc("cancel_pseudo_vip", {
      p_authorizer_user_id: mentor.id,
      p_authorization_id: id ?? "",
      p_reason: "manual_cancel",
    })
    .throwOnError();
  await authorize(mentor, member).throwOnError();
  expect(
    await sql`
      select milestones_passed, extract(day from now() - authorized_at)::integer as day,
        extract(day from expires_at - now())::integer as left
      from vip_authorizations where authorized_user_id = ${member.id} and status = 'active'`,
  ).toEqual([{ milestones_passed: 1, day: 100, left: 169 }]);
});

test("a member who has blocked their referrer cannot be put under evaluation", async () => {
  const { mentor, member } = await mentorAndMember();
  await sql`insert into user_blocks (blocker_user_id, blocked_user_id) values (${member.id}, ${mentor.id})`;
  expect((await authorize(mentor, member)).error?.message).toBe("blocked_by_recipient");
});

test("grants sent at once stay within the cap", async () => {
  const mentor = await createUser();
  await setVipLevel(mentor, "v");
  const ids = await addDirectMembers(mentor, 18, "none");
  await sql`
    insert into private.user_referrers (user_id, referrer_id)
    select id, ${mentor.id} from unnest(${ids}::uuid[]) as id`;
  const members = await sql<{ zumiNumber: string }[]>`
    update users set kyc_status = 'verified' where user_id in ${sql(ids)} returning zumi_number as "zumiNumber"`;

  const replies = await Promise.all(members.map((member) => authorize(mentor, member)));
  expect(replies.flatMap(({ error }) => error?.message ?? [])).toEqual(
    Array(3).fill("authorize_pseudo_vip: max_authorizations_reached"),
  );
});

test("a protégé who meets every milestone gets the formal level on day 270", async () => {
  const { mentor, member } = await mentorAndMember("v1");
  await authorize(mentor, member, { p_authorized_pseudo_level: "pseudo_v" }).throwOnError();
  await addDirectMembers(member, 15, "cv");

  await inRolledBackTransaction(async (tx) => {
    for (const day of [90, 180, 269]) expect(await judgeOnDay(tx, member, day)).toBe("pseudo_v");
    expect(await judgeOnDay(tx, member, 270)).toBe("v");
    expect(await vipLevelOf(mentor, tx)).toBe("v1");
  });
});

test("a missed milestone costs the authorizer one tier, once, and for 30 days, and both are told", async () => {
  const { mentor, member } = await mentorAndMember();
  await authorize(mentor, member).throwOnError();
  await addDirectMembers(mentor, 15, "cv");
  await addDirectMembers(member, 34, "qualified");

  await inRolledBackTransaction(async (tx) => {
    expect(await judgeOnDay(tx, member, 90)).toBe("pseudo_cv");
    expect(await judgeOnDay(tx, member, 180)).toBe("none");
    await judgeOnDay(tx, member, 270);
    await tx`set constraints all immediate`;
    const told = await tx`
      select sender_id from chat_messages where sender_id in ${tx([mentor.id, member.id])} and content like '⬇️%'`;
    expect(told.map((line) => line.sender_id).sort()).toEqual([mentor.id, member.id].sort());
    await tx`select private.review_vip_levels()`;
    expect(await vipLevelOf(mentor, tx)).toBe("cv");

    await tx`update vip_promotion_log set created_at = now() - interval '31 days' where user_id = ${mentor.id}`;
    await tx`select private.review_vip_levels()`;
    expect(await vipLevelOf(mentor, tx)).toBe("v");
  });
});
