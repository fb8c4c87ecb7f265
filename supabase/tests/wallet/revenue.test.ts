import { randomUUID } from "node:crypto";
import type { Sql, TransactionSql } from "postgres";
import { afterAll, expect, test } from "vitest";
import { inRolledBackTransaction, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { makePlatformAdmin } from "../../../local-backend/testing/features/admins.ts";
import { bindReferrer } from "../../../local-backend/testing/features/circles.ts";
import {
  assertBooksBalance,
  balanceOf,
  createSplitRule,
  createUserWithQuon,
} from "../../../local-backend/testing/features/money.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

const CHARITY_GREEN = "00880099005";

type Sale = {
  payer: { id: string };
  business: string;
  gross: number;
  recipients?: Record<string, string | null>;
};

/** Makes the sale and gives what each pool, by its code, and each user got. */
async function sell({ payer, business, gross, recipients = {} }: Sale, db: Sql | TransactionSql = sql) {
  const [{ id }] = await db<[{ id: string }]>`
    select private.split_revenue(${payer.id}, ${business}, ${gross}, ${sql.json(recipients)}, 'CN', ${randomUUID()}) as id`;
  const credits = await db<[string, number][]>`
    select coalesce(code, user_id::text), amount::float
    from quon_wallet_ledger left join treasury_pools using (user_id)
    where posting_id = ${id} and direction = 'in'`.values();
  return Object.fromEntries(credits);
}

afterAll(assertBooksBalance);

test("a sale pays its recipients, then tax, then the pools; what has no receiver goes to the asset pool", async () => {
  const [payer, creator] = await Promise.all([createUserWithQuon(101), createUser()]);
  const business = await createSplitRule({ creator: 0.5, agent: 0.1 }, 0.4);
  const recipients = { creator: creator.id };

  expect(await sell({ payer, business, gross: 100, recipients })).toEqual({
    [creator.id]: 50,
    tax: 4,
    cv_lottery: 3.6,
    vip: 3.24,
    major_contribution: 1.44,
    charity_green: 0.24,
    charity_peace: 0.24,
    charity_general: 0.24,
    maintenance: 0.72,
    asset: 36.28,
  });
  expect(await sell({ payer, business, gross: 0.0003, recipients })).toEqual({
    [creator.id]: 0.0001,
    asset: 0.0002,
  });
  expect(await balanceOf(payer)).toBe(0.9997);
});

test("a rule stays as it is until a sale under it is stored with its share", async () => {
  const payer = await createUserWithQuon(10);
  const business = await createSplitRule({ creator: 0.5 }, 0.5);
  await sql.begin(async (sale) => {
    await sell({ payer, business, gross: 10 }, sale);
    const change = sql.begin(async (operator) => {
      await operator`set local lock_timeout = '50ms'`;
      await operator`update business_revenue_splits set description = 'New' where business_key = ${business}`;
    });
    await expect(change).rejects.toMatchObject({ code: "55P03" });
  });
});

test("referrers and a division's owner share in, by ratios that need not add up to 1", async () => {
  const [payer, first, second, owner] = await Promise.all([
    createUserWithQuon(10),
    createUser(),
    createUser(),
    createUser(),
  ]);
  const business = await createSplitRule({}, 1);
  await bindReferrer(payer, first);
  await bindReferrer(first, second);

  await inRolledBackTransaction(async (tx) => {
    await tx.unsafe(`
      create or replace function private.division_owner(p_country_code text) returns uuid
        language sql as $$ select '${owner.id}'::uuid where p_country_code = 'CN' $$;
      -- Past the trigger that keeps their sum.
      set local session_replication_role = replica;
      update admin_config
      set value_num = case when key ~ 'b_circle|c_circle|national_division' then 0.9 else 0 end
      where key like 'profit.%';
      set local session_replication_role = origin`);
    expect(await sell({ payer, business, gross: 10 }, tx)).toEqual({
      [first.id]: 3.3333,
      [second.id]: 3.3333,
      [owner.id]: 3.3333,
      asset: 0.0001,
    });
  });
});

test("a referrer learns that a member has paid, not for what, unless the sale was their own", async () => {
  const [payer, referrer] = await Promise.all([createUserWithQuon(20), createUser()]);
  const business = await createSplitRule({ creator: 0.5 }, 0.5);
  await bindReferrer(payer, referrer);
  await sell({ payer, business, gross: 10, recipients: { creator: null } });
  await sell({ payer, business, gross: 10, recipients: { creator: referrer.id } });

  const { data: entries } = await referrer.client.from("quon_wallet_ledger").select().order("created_at");
  expect(entries).toMatchObject([
    { type: "referral_share", note: null, ref_table: null, ref_id: null, idempotency_key: entries?.[0]?.id },
    { type: "revenue_share", note: business },
  ]);
});

test("only an administrator changes a rule, soundly, and without an active rule nothing is sold", async () => {
  const [payer, admin, business] = await Promise.all([
    createUserWithQuon(10),
    createUser(),
    createSplitRule({}, 1),
  ]);
  await makePlatformAdmin(admin);
  const update = ({ client }: typeof admin, values: { active?: boolean; ecosystem_ratio?: number }) =>
    client.from("business_revenue_splits").update(values).eq("business_key", business).select();

  expect((await update(payer, { active: false })).data).toEqual([]);
  expect((await update(admin, { ecosystem_ratio: 0.5 })).error?.code).toBe("23514");
  await expect(sell({ payer, business, gross: 11 })).rejects.toThrow("insufficient_balance");
  await expect(sell({ payer, business, gross: -1 })).rejects.toThrow("invalid_amount");

  await update(admin, { active: false });
  await expect(sell({ payer, business, gross: 1 })).rejects.toThrow("no_split_rule");
  expect(await balanceOf(payer)).toBe(10);
});

test("a visitor reads a charity pool's ledger, which repeats nobody's words, and no other", async () => {
  const [payer, business] = await Promise.all([createUserWithQuon(200), createSplitRule({}, 1)]);
  const read = (_zumi_number: string, _offset = 0) =>
    visitorClient().rpc("public_pool_ledger", { _zumi_number, _limit: 100_000, _offset });

  // Other tests fill the pool too, so the page that holds these entries has to be found.
  await sell({ payer, business, gross: 100 });
  await sql`
    select private.send_quon(${randomUUID()}, 'direct', ${payer.id}, private.pool_id('charity_green'), 1.2345, ${payer.displayName})`;
  const pages = [];
  for (let offset = 0; pages.at(-1)?.[0]?.entry_id !== null; offset += 200) {
    pages.push((await read(CHARITY_GREEN, offset)).data ?? expect.fail("The pool was not served"));
  }

  expect(pages.flat()).toEqual(
    expect.arrayContaining([
      expect.objectContaining({ type: "revenue_share", direction: "in", amount: 0.6, note: business }),
      expect.objectContaining({ type: "transfer_in", amount: 1.2345, note: null }),
    ]),
  );
  const newest = pages[0]?.[0];
  expect(newest).toMatchObject({ pool_name: "Charity Green", pool_balance_quon: newest?.balance_after });

  for (const number of ["00880099001", payer.zumiNumber, "nonsense"]) {
    expect((await read(number)).error?.message).toBe("pool_not_public");
  }
});
