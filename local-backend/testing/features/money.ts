import assert from "node:assert/strict";
import { randomUUID } from "node:crypto";
import { type Grant, grantMoney } from "../../../supabase/seed/wallet.ts";
import { sql } from "../backend.ts";
import { createUser } from "../users.ts";

type User = { id: string };

/** Posts Quon, or USD, from the outside account to the user's main wallet. */
export const fund = (user: User, amount: number, currency: Grant["currency"] = "Quon") =>
  grantMoney(sql, { key: `test:${crypto.randomUUID()}`, userId: user.id, amount, currency });

export async function createUserWithQuon(amount: number, options?: Parameters<typeof createUser>[0]) {
  const user = await createUser(options);
  await fund(user, amount);
  return user;
}

/** The Quon in one of the user's wallets, by the book of record. */
export async function balanceOf(user: User, wallet: "main" | "ai" = "main") {
  const [{ balance }] = await sql<[{ balance: string }]>`
    select private.quon_balance(${user.id}, ${wallet}) as balance`;
  return Number(balance);
}

/** A wallet's entries, newest first, such as "transfer_out -12.5". */
export async function historyOf(user: User, wallet: "main" | "ai" = "main") {
  const entries = await sql<{ kind: string; amount: number }[]>`
    select kind, amount::float from private.money_entries join private.money_accounts account on account.id = account_id
    where owner_id = ${user.id} and purpose = ${wallet} and currency = 'Quon' order by created_at desc`;
  return entries.map(({ kind, amount }) => `${kind} ${amount > 0 ? "+" : ""}${amount}`);
}

/** A business of the test's own. Gives its key. */
export async function createSplitRule(shares: Record<string, number>, ecosystemRatio: number) {
  const key = `test_${crypto.randomUUID()}`;
  await sql`
    insert into business_revenue_splits (business_key, split_config, ecosystem_ratio)
    values (${key}, ${sql.json(shares)}, ${ecosystemRatio})`;
  return key;
}

/** By default the version of the execution contract that is required. */
export async function signContract(user: User, version: string | null = null) {
  await sql`
    insert into ai_contracts (user_id, version, payload_hash)
    values (${user.id}, coalesce(${version}, private.setting_text('contract.required_version', null)), repeat('0', 64))`;
}

export async function freezeWallet(user: User) {
  await sql`update quon_wallets set status = 'frozen' where user_id = ${user.id}`;
}

export async function isWalletFrozen(user: User) {
  const frozen = await sql`
    select from quon_wallets where user_id = ${user.id} and (status = 'frozen' or under_review)`;
  return frozen.count > 0;
}

/** Lets a red packet's 24 hours pass. */
export async function expireRedPacket(transferId: string) {
  await sql`update wallet_transfers set expires_at = now() - interval '1 second' where id = ${transferId}`;
}

/**
 * Fails unless every posting sums to zero and every balance and mirror equals its entries.
 * It is one statement and so sees one snapshot: other tests may move money meanwhile.
 */
export async function assertBooksBalance() {
  const faults = await sql<{ fault: string }[]>`
    with entry as (
      select entry.*, owner_id, purpose, currency,
        sum(amount) over (partition by account_id order by entry.created_at) as running_total
      from private.money_entries entry join private.money_accounts account on account.id = account_id
    ), booked as (
      select owner_id as user_id,
        coalesce(sum(balance) filter (where purpose = 'main' and currency = 'Quon'), 0) as quon,
        coalesce(sum(balance) filter (where currency = 'USD'), 0) as usd,
        coalesce(sum(balance) filter (where purpose = 'held' and currency = 'USD'), 0) as held,
        coalesce(sum(balance) filter (where purpose = 'held' and currency = 'Quon'), 0) as held_quon,
        coalesce(sum(balance) filter (where purpose = 'ai'), 0) as ai
      from private.money_accounts where owner_id is not null group by owner_id
    ), ledger as (
      select 'main' as purpose, 'Quon' as currency, * from quon_wallet_ledger
      union all select 'main', 'USD', * from usd_wallet_ledger
      union all select 'ai', 'Quon', * from ai_execution_wallet_ledger
    )
    select 'posting ' || posting_id || ' does not sum to zero' as fault
    from entry group by posting_id, currency having sum(amount) <> 0
    union all
    select 'entry ' || id || ' shows a wrong or negative balance' from entry
    where balance_after <> running_total or (running_total < 0 and purpose not in ('exchange', 'outside'))
    union all
    select 'account ' || account.id || ' differs from its entries'
    from private.money_accounts account left join entry on account_id = account.id
    group by account.id
    having (balance, total_in, entry_count)
      <> (coalesce(sum(amount), 0), coalesce(sum(greatest(amount, 0)), 0), count(amount))
    union all
    select 'the wallets of ' || user_id || ' differ from the book'
    from booked
    full join user_wallets u using (user_id)
    full join quon_wallets q using (user_id)
    full join ai_execution_wallets a using (user_id)
    where (u.quon_balance, u.usd_balance, u.frozen_usd, u.frozen_quon) is distinct from (quon, usd, held, held_quon)
      or (q.quon_balance, q.usd_balance, q.frozen_usd, q.frozen_quon) is distinct from (quon, usd, held, held_quon)
      or coalesce(a.balance, 0) is distinct from ai
    union all
    select 'ledger row ' || id || ' differs from its entry'
    from (select * from entry where purpose in ('main', 'ai') and owner_id is not null) e full join ledger l using (id)
    where (e.owner_id, e.purpose, e.currency, e.kind, e.amount, e.balance_after, e.created_at) is distinct from (
      l.user_id, l.purpose, l.currency, l.type, case l.direction when 'in' then l.amount else -l.amount end,
      l.balance_after, l.created_at)
    union all
    select 'two entries of ' || user_id || ' share a time' from ledger group by user_id, created_at having count(*) > 1
    union all
    select 'the Quon of ' || user_id || ' that is held differs from the top-ups for numbers'
    from booked
    where held_quon <> (select coalesce(sum(o.held_quon), 0) from payment_orders o where o.user_id = booked.user_id)
    union all
    select 'escrow differs from the unopened red packets' from private.money_accounts
    where purpose = 'escrow'
      and balance <> (select coalesce(sum(amount), 0) from wallet_transfers where status = 'pending_claim')`;

  assert.deepEqual(
    faults.map(({ fault }) => fault),
    [],
  );
}

/** Moves the money as the wallet would, and gives the id of the transfer. */
export async function sendQuon(
  kind: "direct" | "redpacket" | "transfer",
  from: User,
  to: User,
  amount: number,
) {
  const [{ id }] = await sql<[{ id: string }]>`
    select private.send_quon(${randomUUID()}, ${kind}, ${from.id}, ${to.id}, ${amount}, 'Good luck') as id`;
  return id;
}
