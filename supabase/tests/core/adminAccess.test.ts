/*
 * Checks that administrative power takes both a live grant and a live session, and that neither
 * can be obtained or spied out by an ordinary user. The table of cases builds one grant and
 * session per user and asks the database's own predicates what follows. The later tests go through
 * the users' clients, to see the same rule at work on the admin tables and on settings.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { signedInAs, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import {
  type Grant,
  grantAdminRole,
  makePlatformAdmin,
  openAdminSession,
} from "../../../local-backend/testing/features/admins.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { demoUsers } from "../../seed/core.ts";

/**
 * Named and ordered like the columns powersOf selects, since the lists are compared in order.
 */
const ALL = ["users", "ads or shops", "*"];
const PAST = "2020-01-01T00:00:00Z";
const enterprise = demoUsers.alice.id;
const otherEnterprise = demoUsers.wei.id;

/** The predicates that hold for the user, asked as a row rule would ask. */
function powersOf(user: TestUser) {
  // One transaction holds identity, role and question, because the role is set for that
  // transaction only. It has to be set before the predicates are asked.
  return sql.begin(async (transaction) => {
    await transaction`
      select ${signedInAs(transaction, user.id)}, set_config('role', 'authenticated', true)`;
    // With several modules, power over one is enough: a grant for ads alone satisfies "ads or
    // shops" but neither "users" nor "*".
    const [answers] = await transaction<[Record<string, boolean>]>`
      select private.administers_module('users') as users,
             private.administers_module('ads', 'shops') as "ads or shops",
             private.administers_module('*') as "*",
             private.administers_enterprise(${enterprise}) as enterprise`;
    return Object.keys(answers).filter((power) => answers[power]);
  });
}

// Each row gives a grant, a session and the expected powers. Null skips that step, while {} takes
// it with the helper's defaults.
test.each([
  ["a grant without a session", {}, null, []],
  ["an expired session", {}, { expires_at: PAST }, []],
  ["a revoked session", {}, { revoked_at: PAST }, []],
  ["a session without a grant", null, {}, []],
  ["a revoked grant", { revoked_at: PAST }, {}, []],
  ["a grant for all modules", {}, {}, ALL],
  ["a grant for a module", { scope_module: "ads" }, {}, ["ads or shops"]],
  ["the owner's grant", { scope_module: "ads", notes: "PRIMARY_KEEPER_FIXEDROW" }, {}, ALL],
  ["the enterprise's grant", { tier: "enterprise", scope_id: enterprise }, {}, ["enterprise"]],
  ["that grant without a session", { tier: "enterprise", scope_id: enterprise }, null, []],
  ["that grant revoked", { tier: "enterprise", scope_id: enterprise, revoked_at: PAST }, {}, []],
  ["another enterprise's grant", { tier: "enterprise", scope_id: otherEnterprise }, {}, []],
] satisfies [string, Grant | null, object | null, string[]][])(
  "the powers of %s",
  async (_, grant, session, powers) => {
    const user = await createUser();
    if (grant) await grantAdminRole(user, grant);
    if (session) await openAdminSession(user, session);
    expect(await powersOf(user)).toEqual(powers);
  },
);

test("a user can neither make themselves an administrator nor learn who is one", async () => {
  const [user, admin] = await Promise.all([createUser(), createUser()]);
  await makePlatformAdmin(admin);

  const grant = await user.client.from("admin_roles").insert({ user_id: user.id, tier: "platform" });
  const session = await user.client
    .from("admin_sessions")
    .insert({ user_id: user.id, session_id: randomUUID(), admin_tier: "platform", expires_at: "2999-01-01" });
  expect([grant.error?.code, session.error?.code]).toEqual(["42501", "42501"]);

  for (const [{ client }, own] of [
    [user, false],
    [admin, true],
  ] as const) {
    // Reading is not refused but filtered: the administrator sees their own single row, the user
    // none.
    expect((await client.from("admin_roles").select()).data).toHaveLength(own ? 1 : 0);
    expect((await client.from("admin_sessions").select()).data).toHaveLength(own ? 1 : 0);
    // The user asks about a real administrator and is still told false, so the answer gives
    // nothing away.
    expect((await client.rpc("is_platform_admin", { _user_id: admin.id })).data).toBe(own);
  }
});

test("only an administrator in session changes a valuation parameter in place, and no other setting", async () => {
  const other = randomUUID();
  // A random id starts with a hex digit and so sorts before "valuation.", which fixes the order of
  // results as other, plain, dual.
  const [plain, dual] = [`valuation.${other}.a`, `valuation.${other}.b`];
  const keys = [other, plain, dual];
  await sql`
    insert into admin_config (key, category, value_type, value_num, needs_dual_sig)
    values (${other}, 'test', 'number', 1, false), (${plain}, 'test', 'number', 1, false), (${dual}, 'test', 'number', 1, true)`;
  const user = await createUser();
  const update = (change: object) => user.client.from("admin_config").update(change).in("key", keys);
  // Rows the user may not change are skipped without an error, so the values are read back to see
  // what took effect.
  async function valuesAfterSetting(value_num: number) {
    await update({ value_num }).throwOnError();
    const { data } = await visitorClient()
      .from("admin_config")
      .select("value_num")
      .in("key", keys)
      .order("key");
    return data?.map((row) => row.value_num);
  }

  expect(await valuesAfterSetting(2)).toEqual([1, 1, 1]);
  await grantAdminRole(user);
  expect(await valuesAfterSetting(2)).toEqual([1, 1, 1]);
  await openAdminSession(user);
  // Only the middle key moves from 1 to 2: the first is no valuation parameter, and the last needs
  // a dual signature.
  expect(await valuesAfterSetting(2)).toEqual([1, 2, 1]);
  // Even in session the flag itself cannot be changed, or clearing it would open the third key to
  // a plain update.
  expect((await update({ needs_dual_sig: false })).error?.code).toBe("42501");
});
