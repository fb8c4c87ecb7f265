/*
 * Checks how VIP levels are earned, reviewed, lost and nominated for. Members are added to fresh
 * users, then a review runs and the resulting level is read. A review touches every user, so those
 * tests work inside a transaction that is rolled back and must read through the same transaction
 * to see its effect. Time is made to pass by moving stored dates back.
 */
import type { ISql } from "postgres";
import { expect, test } from "vitest";
import { inRolledBackTransaction, locksHeldUpBy, sql } from "../../../local-backend/testing/backend.ts";
import {
  addDirectMembers,
  nominate,
  setVipLevel,
  vipLevelOf,
} from "../../../local-backend/testing/features/circles.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { demoUsers } from "../../seed/core.ts";

/** The job reviews every user of the shared backend, so it runs only in transactions that are rolled back. */
const review = (tx: ISql) => tx`select private.run_job('review-vip-levels')`;

test("a level is earned with the fifteenth member, and strangers learn nothing of a circle", async () => {
  const [owner, nominee, stranger] = await Promise.all([createUser(), createUser(), createUser()]);
  const levelAskedBy = ({ client }: typeof owner) =>
    client.rpc("compute_natural_vip_level", { _user_id: owner.id });
  await addDirectMembers(owner, 14, "cv");
  // Fourteen at cv and one at a pseudo level are not enough: a pseudo level does not count towards
  // the fifteen. The v2 member added next is the fifteenth that counts, and the level becomes v.
  await addDirectMembers(owner, 1, "pseudo_v");
  expect((await levelAskedBy(owner)).data).toBe("none");
  await addDirectMembers(owner, 1, "v2");
  expect((await levelAskedBy(owner)).data).toBe("v");

  await nominate(owner, nominee);
  expect((await nominee.client.from("vip_nominations").select()).data).toHaveLength(1);
  // 42501 is PostgreSQL's code for insufficient privilege. The function refuses outright, while
  // the tables below simply return no rows.
  expect((await levelAskedBy(stranger)).error?.code).toBe("42501");
  expect((await stranger.client.from("vip_nominations").select()).data).toEqual([]);
  expect((await stranger.client.from("referral_relationships").select()).data).toEqual([]);
});

test("the daily review promotes by activated members only, and from a pseudo level once it is earned", async () => {
  const users = await Promise.all([createUser(), createUser(), createUser(), createUser(), createUser()]);
  const [active, waiting, mentor, protege, grown] = users;
  await addDirectMembers(active, 100, "none");
  await addDirectMembers(waiting, 100, "none", "pending");
  await addDirectMembers(mentor, 15, "qualified");
  await setVipLevel(protege, "pseudo_cv");
  await setVipLevel(grown, "pseudo_cv");
  await addDirectMembers(grown, 15, "qualified");
  const standingOf = async ({ client }: TestUser) => (await client.rpc("my_vip_standing").single()).data;
  // The next step for a pseudo level is its formal counterpart, so pseudo_cv leads to cv and not
  // beyond it.
  expect([await standingOf(active), await standingOf(protege)]).toEqual([
    { level: "none", next_level: "qualified", members: 100, needed: 100 },
    { level: "pseudo_cv", next_level: "cv", members: 0, needed: 15 },
  ]);

  await inRolledBackTransaction(async (tx) => {
    await review(tx);
    const levels = await Promise.all(users.map((user) => vipLevelOf(user, tx)));
    // In order: 100 activated members earn qualified; 100 pending ones earn nothing; 15 qualified
    // members earn cv; a pseudo level with no members stays as it is; a pseudo level with 15
    // qualified members becomes the formal cv.
    expect(levels).toEqual(["qualified", "none", "cv", "pseudo_cv", "cv"]);
  });
});

test("a level that is no longer earned falls, with its pool, only after a warning of 30 days", async () => {
  const owner = await createUser();
  // One of the fifteen is kept at hand: changing this member's level alone decides whether the
  // owner has 15 members at cv or 14.
  const [member = ""] = await addDirectMembers(owner, 15, "cv");
  await setVipLevel(owner, "v");

  await inRolledBackTransaction(async (tx) => {
    await tx`select private.lock_vip_levels()`;
    // Sets the member's level, ages a running warning by the given days, then reviews. Without a
    // warning the date is null and stays null. The result lists level, warned target and active
    // pool tier.
    async function reviewWith(memberLevel: string, daysLater = 0) {
      await tx`update user_profiles set vip_level = ${memberLevel} where user_id = ${member}`;
      await tx`
        update user_profiles set demotion_warning_since = demotion_warning_since - ${daysLater} * interval '1 day'
        where user_id = ${owner.id}`;
      await review(tx);
      const [standing] = await tx`
        select vip_level, demotion_warning_target, (
          select tier from user_vip_memberships join vip_tiers on vip_tiers.id = tier_id
          where user_id = ${owner.id} and status = 'active'
        ) from user_profiles where user_id = ${owner.id}`.values();
      return standing;
    }
    expect(await reviewWith("qualified")).toEqual(["v", "cv", "VIP"]);
    const told = await tx`select from chat_messages where sender_id = ${owner.id} and content like '⚠️%'`;
    expect(told).toHaveLength(1);
    // Earning the level again on day 29 clears the warning, and the next shortfall starts a new
    // one from zero.
    expect(await reviewWith("v1", 29)).toEqual(["v", null, "VIP"]);
    expect(await reviewWith("qualified")).toEqual(["v", "cv", "VIP"]);
    expect(await reviewWith("qualified", 29)).toEqual(["v", "cv", "VIP"]);
    // The days add up over calls: 29 leave the level alone, and one more makes 30, when level and
    // pool fall together.
    expect(await reviewWith("qualified", 1)).toEqual(["cv", null, null]);
  });
});

test.each([
  { what: "changes", level: "v", act: (user: TestUser) => setVipLevel(user, "v") },
  {
    what: "is warned of",
    level: "cv",
    // With no members this user has not earned cv, so the review gives a warning but leaves the
    // level at cv.
    act: ({ id }: TestUser) =>
      sql`select private.review_vip_level(profile) from user_profiles as profile where user_id = ${id}`,
  },
])("a level that $what while its user switches their number waits for that", async ({ level, act }) => {
  const user = await createUser();
  await setVipLevel(user, "cv");
  const { done } = await sql.begin(async (tx) => {
    // This row lock plays the part of a number switch in progress, and the level change has to
    // queue behind it.
    await tx`select from users where user_id = ${user.id} for update`;
    // A query of the driver only starts when it is awaited.
    const done = Promise.all([act(user)]);
    await expect.poll(() => locksHeldUpBy(tx)).not.toHaveLength(0);
    // With nowait this fails at once if the waiting change already holds the profile row. Holding
    // it while waiting for the users row could deadlock with a switch that takes the two in the
    // opposite order.
    await tx`select from user_profiles where user_id = ${user.id} for no key update nowait`;
    // The promise is wrapped in an object because an async function waits for a promise it returns
    // directly. That one cannot settle until this transaction ends, so both would wait forever.
    return { done };
  });
  await done;
  expect(await vipLevelOf(user)).toBe(level);
});

test("the demo's V outlasts a year of reviews and verdicts", async () => {
  const { alice } = demoUsers;
  await inRolledBackTransaction(async (tx) => {
    await tx`select private.lock_vip_levels()`;
    // Four steps of 92 days make 368, just over a year, with the level checked after each.
    for (let quarter = 0; quarter < 4; quarter++) {
      // Warnings of Alice and of her direct members both age, since a member who falls could cost
      // Alice her own level.
      await tx`
        update user_profiles set demotion_warning_since = demotion_warning_since - interval '92 days'
        where demotion_warning_since is not null
          and user_id in (select user_id from private.user_referrers where referrer_id = ${alice.id} union select ${alice.id})`;
      await tx`
        update vip_authorizations set authorized_at = authorized_at - interval '92 days'
        where authorizer_user_id = ${alice.id}`;
      await tx`select private.judge_evaluations(), private.review_vip_levels()`;
      expect(await vipLevelOf(alice, tx)).toBe("v");
    }
  });
});

test("a nomination ends by its nominator's word, by its time, or with the level reached", async () => {
  const [nominator, nominee] = await Promise.all([createUser(), createUser()]);
  const approved = () => nominate(nominator, nominee, "approved");
  const [revoked, late, reached] = await Promise.all([approved(), approved(), approved()]);
  const revoke = async ({ client }: TestUser) =>
    (await callFunction(client, "vip-nomination-revoke", { nomination_id: revoked })).status;
  // The calls run in this order: the nominee may not revoke, the nominator may, and a second
  // attempt finds nothing left to revoke.
  expect([await revoke(nominee), await revoke(nominator), await revoke(nominator)]).toEqual([404, 200, 404]);
  await sql`update vip_nominations set expires_at = now() where id = ${late}`;

  await inRolledBackTransaction(async (tx) => {
    // The review comes first so that the late nomination has expired before the level is reached;
    // just the one still open is then converted.
    await review(tx);
    await tx`select private.set_vip_level(${nominee.id}, 'v', 'test')`;
    const ended = await tx`
      select id, status from vip_nominations where nominee_user_id = ${nominee.id} and not benefits_active`.values();
    // Each row is an id and status pair, so the order of the rows does not matter. A nomination
    // whose benefits were still active would be missing here.
    expect(Object.fromEntries(ended)).toEqual({
      [revoked]: "revoked",
      [late]: "expired",
      [reached]: "converted",
    });
  });
});
