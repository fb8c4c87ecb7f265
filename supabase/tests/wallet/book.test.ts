import { randomUUID } from "node:crypto";
import { afterAll, expect, test } from "vitest";
import { sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  freezeWallet,
  fund,
} from "../../../local-backend/testing/features/money.ts";
import { untypedClient } from "../../../local-backend/testing/testSchema.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

type Leg = [owner: { id: string } | null, purpose: string, currency: string, amount: number | string | null];

async function post(legs: Leg[], key: string = randomUUID()) {
  const records = legs.map(([owner, purpose, currency, amount]) => {
    return { owner_id: owner?.id, purpose, currency, amount, kind: "test" };
  });
  const [{ id }] = await sql<[{ id: string }]>`
    select private.post_money(${key}, array(
      select leg from jsonb_populate_recordset(null::private.money_leg, ${sql.json(records)}) leg), null) as id`;
  return id;
}

const move = (from: Leg[0], to: Leg[0], debit: Leg[3], credit: Leg[3], currency = "Quon"): Leg[] => [
  [from, "main", "Quon", debit],
  [to, "main", currency, credit],
];

afterAll(assertBooksBalance);

test("a posting that is not sound is refused whole", async () => {
  const [a, b, frozen] = await Promise.all([createUserWithQuon(10), createUser(), createUserWithQuon(10)]);
  await freezeWallet(frozen);

  const cases: [string, Leg[]][] = [
    ["unbalanced_posting", []],
    ["unbalanced_posting", move(a, b, -1, 2)],
    ["unbalanced_posting", move(a, b, -1, 1, "USD")],
    ["invalid_amount", move(a, b, 0, 0)],
    ["invalid_amount", move(a, b, null, null)],
    ["invalid_amount", move(a, b, "NaN", "NaN")],
    ["invalid_amount", move(a, b, -0.00005, 0.00005)],
    ["insufficient_balance", move(a, b, -10.0001, 10.0001)],
    ["insufficient_balance", move(a, a, -11, 11)],
    ["account_not_found", move(a, { id: randomUUID() }, -1, 1)],
    ["account_not_found", move(a, null, -1, 1)],
    ["wallet_frozen", move(frozen, b, -1, 1)],
  ];
  for (const [code, legs] of cases) await expect(post(legs), JSON.stringify(code)).rejects.toThrow(code);

  await post(move(a, frozen, -10, 10));
  expect(await Promise.all([a, b, frozen].map((user) => balanceOf(user)))).toEqual([0, 0, 20]);
});

test("a key posts once, however its legs are written, and never with other legs", async () => {
  const [a, b] = await Promise.all([createUserWithQuon(10), createUser()]);
  const key = randomUUID();

  const ids = await Promise.all([
    post(move(a, b, -10, 10), key),
    post(move(a, b, -10, 10), key),
    post(move(a, b, "-10.00", "10.0").reverse(), key),
  ]);
  expect(new Set(ids).size).toBe(1);
  await expect(post(move(b, a, -10, 10), key)).rejects.toThrow("idempotency_key_reused");
  expect(await balanceOf(b)).toBe(10);

  await expect(sql`delete from private.money_entries where posting_id = ${ids[0]}`).rejects.toThrow(
    "corrected",
  );
});

test("both mirrors count held USD into the USD balance", async () => {
  const user = await createUserWithQuon(7);
  await fund(user, 100, "USD");
  await post([
    [user, "main", "USD", -30],
    [user, "held", "USD", 30],
  ]);

  for (const mirror of ["user_wallets", "quon_wallets"] as const) {
    const { data } = await user.client.from(mirror).select();
    expect(data).toMatchObject([{ quon_balance: 7, usd_balance: 100, frozen_quon: 0, frozen_usd: 30 }]);
  }
});

test("no client writes money, and only owners and administrators read it", async () => {
  const [owner, stranger, admin] = await Promise.all([createUserWithQuon(5), createUser(), createUser()]);
  await makePlatformAdmin(admin);

  for (const table of ["user_wallets", "quon_wallets", "quon_wallet_ledger"] as const) {
    const readers = [owner.client, admin.client, stranger.client, visitorClient()];
    const reads = await Promise.all(
      readers.map((client) => client.from(table).select().eq("user_id", owner.id)),
    );
    expect(reads.map(({ data }) => data?.length ?? 0)).toEqual([1, 1, 0, 0]);
  }

  const writable = await sql`
    select name from unnest(array[
      'user_wallets', 'quon_wallets', 'ai_execution_wallets', 'quon_wallet_ledger', 'ai_execution_wallet_ledger',
      'wallet_transfers', 'payment_orders', 'ai_contracts', 'ai_authorizations', 'ai_wallet_charges',
      'user_agreement_acceptances', 'treasury_pools', 'private.money_accounts', 'private.pending_transfers'
    ]) name, unnest(array['anon', 'authenticated']) role
    where has_any_column_privilege(role, name, 'insert, update') or has_table_privilege(role, name, 'delete')`;
  expect(writable).toHaveLength(0);

  const write = await owner.client.from("user_wallets").update({ quon_balance: 999 }).eq("user_id", owner.id);
  expect(write.error?.code).toBe("42501");
  const call = await untypedClient(owner.session.access_token).rpc("post_money", { p_key: "k", p_legs: [] });
  expect(call.error).not.toBeNull();
});
