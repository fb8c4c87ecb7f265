import type { ISql } from "postgres";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

export type Grant = { key: string; userId: string; amount: number; currency: "Quon" | "USD" };

/** Money for development and tests. It comes from the outside account, as a card payment would. */
export async function grantMoney(sql: ISql, { key, userId, amount, currency }: Grant) {
  const kind = currency === "Quon" ? "quon_purchase" : "usd_deposit";
  await sql`
    select private.post_money(${key}, array[
      (null, 'outside', ${currency}::text, -${amount}::numeric, ${kind}::text),
      (${userId}::uuid, 'main', ${currency}::text, ${amount}::numeric, ${kind}::text)
    ]::private.money_leg[], null)`;
}

export const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000);

/**
 * Moves what this transaction has posted since the last call into the past, so that demo histories span
 * days. Running balances are restated in the new order, so seeds may pick any time since the demo users
 * got their money, 60 days ago.
 */
export async function backdatePostings(sql: ISql, time: Date) {
  // Sets the book's append-only triggers aside.
  await sql`set local session_replication_role = replica`;
  await sql`
    with postings as (
      update private.money_postings set created_at = ${time} where created_at = now() returning id
    ), transfers as (
      update wallet_transfers set created_at = ${time} where posting_id in (select id from postings)
    ), entries as (
      update private.money_entries set created_at = ${time}::timestamptz + (created_at - now())
      where posting_id in (select id from postings) returning id, created_at
    ), usd_ledger as (
      update usd_wallet_ledger ledger set created_at = entries.created_at from entries where entries.id = ledger.id
    )
    update quon_wallet_ledger ledger set created_at = entries.created_at from entries where entries.id = ledger.id`;
  await sql`
    with running as (
      select id, sum(amount) over (partition by account_id order by created_at) as balance from private.money_entries
    ), entries as (
      update private.money_entries entry set balance_after = balance from running
      where running.id = entry.id and balance_after <> balance returning entry.id, balance
    ), usd_ledger as (
      update usd_wallet_ledger ledger set balance_after = balance from entries where entries.id = ledger.id
    )
    update quon_wallet_ledger ledger set balance_after = balance from entries where entries.id = ledger.id`;
  await sql`set local session_replication_role = origin`;
}

const { alice, wei, sofia, kenji } = demoUsers;

const history = [
  { kind: "direct", from: alice, to: sofia, amount: 36.5, message: "Dinner on Friday" },
  { kind: "redpacket", from: wei, to: alice, amount: 88, message: "恭喜发财" },
  { kind: "transfer", from: kenji, to: alice, amount: 24, message: "Concert tickets" },
  { kind: "transfer", from: alice, to: wei, amount: 12, message: "Coffee" },
  { kind: "redpacket", from: sofia, to: kenji, amount: 20, message: "¡Feliz cumpleaños!" },
];

export async function seedWallet({ sql }: SeedContext) {
  for (const { id: userId } of Object.values(demoUsers)) {
    await grantMoney(sql, { key: `demo:quon:${userId}`, userId, amount: 1000, currency: "Quon" });
    await grantMoney(sql, { key: `demo:usd:${userId}`, userId, amount: 200, currency: "USD" });
  }
  await backdatePostings(sql, daysAgo(60));

  for (const [serial, { kind, from, to, amount, message }] of history.entries()) {
    const [{ id }] = await sql<[{ id: string }]>`
      select private.send_quon(${`demo:transfer:${serial}`}, ${kind}, ${from.id}, ${to.id}, ${amount}, ${message}) as id`;
    await sql`
      select private.claim_red_packet(id::text, to_user_id, id) from wallet_transfers
      where id = ${id} and status = 'pending_claim'`;
    await backdatePostings(sql, daysAgo(15 - serial * 1.13));
  }
}
