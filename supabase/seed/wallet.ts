import type { Sql } from "postgres";
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";

export type Grant = { key: string; userId: string; amount: number; currency: "Quon" | "USD" };

/** Money for development and tests. It comes from the outside account, as a card payment would. */
export async function grantMoney(sql: Sql, { key, userId, amount, currency }: Grant) {
  const kind = currency === "Quon" ? "quon_purchase" : "usd_deposit";
  await sql`
    select private.post_money(${key}, array[
      (null, 'outside', ${currency}::text, -${amount}::numeric, ${kind}::text),
      (${userId}::uuid, 'main', ${currency}::text, ${amount}::numeric, ${kind}::text)
    ]::private.money_leg[], null)`;
}

const { alice, wei, sofia, kenji } = demoUsers;

const history = [
  { kind: "direct", from: alice, to: sofia, amount: 36.5, message: "Dinner on Friday" },
  { kind: "redpacket", from: wei, to: alice, amount: 88, message: "恭喜发财" },
  { kind: "transfer", from: kenji, to: alice, amount: 24, message: "Concert tickets" },
  { kind: "transfer", from: alice, to: wei, amount: 12, message: "Coffee" },
  { kind: "redpacket", from: sofia, to: kenji, amount: 20, message: "¡Feliz cumpleaños!" },
];

/** Every posting has a fixed key, so a start that was interrupted can run this again. */
export async function seedWallet({ sql }: SeedContext) {
  for (const { id: userId } of Object.values(demoUsers)) {
    await grantMoney(sql, { key: `demo:quon:${userId}`, userId, amount: 1000, currency: "Quon" });
    await grantMoney(sql, { key: `demo:usd:${userId}`, userId, amount: 200, currency: "USD" });
  }

  for (const [serial, { kind, from, to, amount, message }] of history.entries()) {
    const [{ id }] = await sql<[{ id: string }]>`
      select private.send_quon(${`demo:transfer:${serial}`}, ${kind}, ${from.id}, ${to.id}, ${amount}, ${message}) as id`;
    await sql`
      select private.claim_red_packet(to_user_id, id) from wallet_transfers
      where id = ${id} and status = 'pending_claim'`;
  }
}
