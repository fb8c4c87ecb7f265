/*
 * Drives signing, granting and transferring through the deployed functions as a signed-in user,
 * and checks the outcome in their replies and in the tables. A grant needs a signed contract
 * first, so the tests sign before they grant, except where the refusal itself is checked. Grants
 * replace one another, which leaves one unrevoked row per user even when several arrive together.
 * SQL is used to put a user into states such as a stopped wallet or a revoked contract.
 */
import { expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createUserWithQuon, signContract } from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";
import { MYAI_CONTRACT_TEXT } from "../../functions/_shared/catalogues/executionContract.ts";
import { digest } from "../../functions/_shared/digest.ts";

type User = Awaited<ReturnType<typeof createUser>>;

/**
 * Computed from the same constant that the functions import, so an edit to the contract's text
 * needs no new hash here. The version in sign is written out by hand and does not follow.
 */
const payload_hash = await digest(MYAI_CONTRACT_TEXT);
const TERMS = {
  per_call_cap_quon: 10,
  daily_cap_quon: 50,
  monthly_cap_quon: 200,
  scope_assets: ["QUON"],
  scope_actions: [],
  scope_apps: ["apps:shop"],
  risk_level: "conservative",
  circuit_stop_loss_pct: 5,
  auto_halt: true,
  allowed_levels: ["L1", "L2"],
};

/**
 * The change is spread last and so overrides the valid default. Only the body is returned, which
 * is why refusals are told by ok and error and not by status.
 */
const sign = async ({ client }: User, change: object = {}) =>
  (await callFunction(client, "myai-sign-contract", { version: "v1.1", payload_hash, ...change })).body;
const grant = async ({ client }: User, change: object = {}) =>
  (await callFunction(client, "myai-create-authorization", { ...TERMS, ...change })).body;
const activeGrants = (user: User) =>
  sql`select id from ai_authorizations where user_id = ${user.id} and revoked_at is null`;

test("only the required version can be signed, with its own text, and only once", async () => {
  const user = await createUser();
  expect(await sign(user, { version: "v1.0" })).toMatchObject({ ok: false, error: "version_not_required" });
  expect(await sign(user, { payload_hash: "0".repeat(64) })).toMatchObject({
    ok: false,
    error: "other_text",
  });

  // Whichever request comes first creates the contract and the other two find it. Sorting makes
  // the check independent of which one that was.
  const replies = await Promise.all([sign(user), sign(user), sign(user)]);
  expect(replies.map(({ idempotent }) => idempotent).sort()).toEqual([false, true, true]);
  const { data: stored } = await user.client.from("ai_contracts").select("id, version, payload_hash");
  // The id of the first reply must match the single stored row even if that reply was an
  // idempotent one, so repeats have to return the existing contract.
  expect(stored).toEqual([{ id: replies[0].contract.id, version: "v1.1", payload_hash }]);
});

test("a refused grant leaves the active one in force", async () => {
  const user = await createUser();
  expect(await grant(user)).toMatchObject({ ok: false, error: "contract_required" });
  await signContract(user);
  const { authorization } = await grant(user);
  expect(authorization).toMatchObject({ ...TERMS, user_id: user.id, expires_at: null });

  // Each change is laid over TERMS, so a case differs from an accepted grant only in the fields it
  // names. An active grant exists throughout, which is what makes the case with replaces set to
  // null a conflict.
  for (const [change, error] of [
    [{ per_call_cap_quon: 0, daily_cap_quon: 0, monthly_cap_quon: 0 }, "all_caps_zero"],
    [{ scope_apps: [] }, "empty_scope"],
    [{ scope_apps: ["*"] }, "conservative_high_risk"],
    [{ scope_apps: ["apps:shop", "apps:crypto"] }, "conservative_high_risk"],
    [{ per_call_cap_quon: 101 }, "cap_above_maximum"],
    [{ daily_cap_quon: 1e6 }, "cap_above_maximum"],
    [{ monthly_cap_quon: 1e6 }, "cap_above_maximum"],
    // From a screen that does not know the active one yet.
    [{ replaces: null }, "changed_meanwhile"],
  ] as const) {
    expect(await grant(user, change)).toMatchObject({ ok: false, error });
  }
  // Eight refusals later the first grant must still be the one unrevoked row. Revoking the old one
  // before the new one is validated would break this.
  expect(await activeGrants(user)).toEqual([{ id: authorization.id }]);
});

test("grants sent at once replace one another", async () => {
  const user = await createUser();
  await signContract(user);
  const replies = await Promise.all([1, 2, 3, 4].map((cap) => grant(user, { per_call_cap_quon: cap })));
  // The first grant finds nothing to replace and each later one replaces exactly its predecessor.
  // Two zeros would mean that two grants had missed each other.
  expect(replies.map(({ replaced }) => replaced.length).sort()).toEqual([0, 1, 1, 1]);
  expect(await activeGrants(user)).toHaveLength(1);
});

test("signing again brings a stopped assistant back", async () => {
  const user = await createUserWithQuon(20);
  const topUp = async () => (await callFunction(user.client, "myai-transfer-to-ai", { amount: 5 })).body;
  await sign(user);
  await topUp();
  // An update changes nothing if there is no wallet row, so the signing and the transfer have to
  // come before it.
  await sql`update ai_execution_wallets set killed_at = now() where user_id = ${user.id}`;
  expect(await grant(user)).toMatchObject({ ok: false, error: "ai_wallet_killed" });
  // With the contract still valid, signing again would be answered as idempotent, as in the first
  // test. Revoking it makes the next signature a new one.
  await sql`update ai_contracts set revoked_at = now() where user_id = ${user.id}`;

  expect(await sign(user)).toMatchObject({ ok: true, idempotent: false });
  // The array's elements are awaited from left to right, so the grant is in place before the
  // transfer. The 20 given at the start cover both transfers of 5.
  expect([await grant(user), await topUp()]).toMatchObject([{ ok: true }, { ok: true }]);
});
