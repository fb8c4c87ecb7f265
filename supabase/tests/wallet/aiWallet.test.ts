/*
 * Checks how Quon moves between a user's main wallet and the separate one the assistant spends
 * from. Topping up needs a signed contract, spending also needs an authorization with caps, and a
 * killed wallet gives its balance back. Tests reach the money through the public function or the
 * private SQL functions, then compare error codes, balances and histories. The books are checked
 * once after the last test, so that check covers the postings of them all.
 */
import { randomUUID } from "node:crypto";
import { afterAll, expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import {
  assertBooksBalance,
  balanceOf,
  createSplitRule,
  createUserWithQuon,
  historyOf,
  signContract,
} from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import type { TestUser } from "../../../local-backend/testing/users.ts";

const topUp = async ({ client }: TestUser, amount: number) =>
  (await callFunction(client, "myai-transfer-to-ai", { amount })).body;

afterAll(assertBooksBalance);

test("a top-up needs the required contract and a whole amount, and shows in both histories", async () => {
  const user = await createUserWithQuon(50);
  // A signature under v0.9 does not count, so the top-up is still refused until the required
  // version is signed.
  await signContract(user, "v0.9");
  expect(await topUp(user, 10)).toMatchObject({ ok: false, error: "contract_required" });
  await signContract(user);
  for (const amount of [1.5, 0, -1])
    expect(await topUp(user, amount)).toMatchObject({ error: "whole_amount_required" });
  expect(await topUp(user, 51)).toMatchObject({ error: "insufficient_balance" });
  // None of the refused top-ups may leave a wallet row behind.
  expect((await user.client.from("ai_execution_wallets").select()).data).toEqual([]);

  expect(await topUp(user, 10)).toEqual({ ok: true });
  expect(await historyOf(user)).toEqual(["transfer_to_ai -10", "quon_purchase +50"]);
  expect((await user.client.from("v_ai_ledger_enriched").select()).data).toMatchObject([
    {
      change_kind: "transfer_in",
      balance_after: 10,
      counterparty_from_scope: "main",
      counterparty_to_scope: "ai",
    },
  ]);
});

test("a killed wallet gives everything back and takes nothing more", async () => {
  const user = await createUserWithQuon(50);
  await signContract(user);
  // The key is fixed for this user, so calling this again repeats the same top-up instead of
  // making a new one.
  const first = () => sql`select private.top_up_ai_wallet(${`test:${user.id}`}, ${user.id}, 10, null)`;
  const receipt = await first();

  const drain = () => sql`select private.drain_ai_wallet(${user.id})::float as drained`;
  // Two drains race for the same 10: one takes it all and the other finds 0. Sorting removes the
  // question of which came first.
  expect((await Promise.all([drain(), drain()])).map(([row]) => row?.drained).sort()).toEqual([0, 10]);
  await sql`update ai_execution_wallets set killed_at = now() where user_id = ${user.id}`;

  expect(await topUp(user, 10)).toMatchObject({ ok: false, error: "ai_wallet_killed" });
  // A used key returns its first receipt even though the wallet is now killed and a new top-up is
  // refused.
  expect(await first(), "a repeat whose reply was lost").toEqual(receipt);
  expect((await historyOf(user))[0]).toBe("ai_kill_refund +10");
  expect(await historyOf(user, "ai")).toEqual(["kill_drain -10", "transfer_in +10"]);
});

test("the assistant spends only from its own wallet, within the grant", async () => {
  const [user, business] = await Promise.all([createUserWithQuon(500), createSplitRule({}, 1)]);
  // Turns a rejection into its message, so charges that run at once can be compared as a list.
  // Each call gets a new key unless one is passed to repeat a charge.
  const charge = (amount: number, { app = "apps:travel", key = String(randomUUID()) } = {}) =>
    sql`select private.charge_ai_wallet(${key}, ${user.id}, ${amount}, 'travel.book', ${app}, ${business})`.then(
      () => "charged",
      (error: Error) => error.message,
    );
  const change = (table: string, values: Record<string, unknown>) =>
    sql`update ${sql(table)} set ${sql(values)} where user_id = ${user.id}`;

  expect(await charge(1)).toBe("contract_required");
  await signContract(user);
  await topUp(user, 30);
  expect(await charge(1)).toBe("authorization_required");
  await sql`
    insert into ai_authorizations (user_id, per_call_cap_quon, daily_cap_quon, monthly_cap_quon, scope_apps)
    values (${user.id}, 10, 25, 28, '{apps:travel}')`;

  expect(await charge(1, { app: "apps:stock" })).toBe("app_not_authorized");
  expect(await charge(-1)).toBe("invalid_amount");
  expect(await charge(10.01)).toBe("per_call_cap_exceeded");
  const key = randomUUID();
  expect(await charge(10, { key })).toBe("charged");
  // With 10 already spent, one more charge makes 20 and fits the daily cap of 25, while both would
  // make 30.
  expect((await Promise.all([charge(10), charge(10)])).sort()).toEqual(["charged", "daily_cap_exceeded"]);
  // A new charge of 10 would break the daily cap, but this key has already been charged and is not
  // counted twice.
  expect(await charge(10, { key })).toBe("charged");

  await change("ai_authorizations", { daily_cap_quon: 100 });
  await change("ai_wallet_charges", { created_at: sql`date_trunc('month', now(), 'UTC')` });
  // The 20 spent this month plus 9 makes 29, over the cap of 28. The daily cap was raised first so
  // that it cannot answer instead.
  expect(await charge(9)).toBe("monthly_cap_exceeded");
  await change("ai_authorizations", { monthly_cap_quon: 100, per_call_cap_quon: 100 });
  // Of the 30 topped up, 20 are spent, so 11 is one more than is left.
  expect(await charge(11)).toBe("insufficient_balance");
  await change("ai_authorizations", { expires_at: new Date(0) });
  expect(await charge(1)).toBe("authorization_required");
  await change("ai_execution_wallets", { paused: true });
  // The authorization is still expired here, so the pause is reported ahead of it.
  expect(await charge(1)).toBe("ai_wallet_paused");

  // 500 less the top-up of 30: the charges never touched the main wallet.
  expect(await balanceOf(user)).toBe(470);
  expect((await user.client.from("ai_execution_wallets").select()).data).toMatchObject([
    { balance: 10, daily_used: 20 },
  ]);
  const charges = await user.client.from("v_ai_ledger_enriched").select().eq("change_kind", "charge_intent");
  expect(charges.data?.[0]).toMatchObject({ intent_code: "travel.book", auth_risk_level: "conservative" });
});
