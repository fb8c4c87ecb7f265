import { randomUUID } from "node:crypto";
import postgres, { type Sql } from "postgres";
import { expect, test } from "vitest";
import { backend, sql } from "../../../local-backend/testing/backend.ts";
import { acceptPurchaseTerms } from "../../../local-backend/testing/checkout.ts";
import { createSeller } from "../../../local-backend/testing/mall.ts";
import { assertBooksBalance, fund, signContract } from "../../../local-backend/testing/money.ts";

const SEED = 20_261_226;
const OPERATIONS = 1000;
const CONNECTIONS = 12;
/** One user for each, who sells a product at that price. */
const PRICES = [1, 3.3333, 9, 24.5, 41.0007, 60];

const FAIR_REFUSAL = /^(insufficient_balance|self_transfer_forbidden|already_claimed)$/;
const LOST_CONNECTION = /^(57P01|CONNECTION_\w+|ECONNRESET|EPIPE)$/;

/** `key` is that of the posting which the operation makes, if it is carried out. */
type Operation = { key: string; run(db: Sql): Promise<unknown> };

/** The same whole numbers below a bound in every run (a Lehmer generator). */
function seededRandom(seed: number) {
  let state = seed;
  return (bound: number) => {
    state = (state * 48_271) % 2_147_483_647;
    return state % bound;
  };
}

/** Places an order for the seller's one product. Paying it, as the buyer, is the operation. */
async function planMallPurchase(buyerId: string, sellerId: string): Promise<Operation> {
  const [{ order_id, price }] = await sql<[{ order_id: string; price: string }]>`
    with product as (
      select * from mall_products where merchant_id = (select id from mall_merchants where user_id = ${sellerId})
    ), placed as (
      insert into mall_orders (buyer_user_id, merchant_id, total_quon)
      select ${buyerId}, merchant_id, price_quon from product returning id
    )
    insert into mall_order_items select placed.id, product.id, 1, price_quon, price_quon from placed, product
    returning order_id, subtotal_quon as price`;
  const key = `mall-${order_id}`;
  const run = (db: Sql) => db`
    select distribute_revenue_atomic(${buyerId}, 'mall_digital', ${price}, 'CN', ${key}, ${db.json({ order_id })})
    from set_config('request.jwt.claims', ${JSON.stringify({ sub: buyerId })}, true)`;
  return { key, run };
}

async function planOperations(userIds: string[]) {
  const random = seededRandom(SEED);
  const anyUser = () => String(userIds[random(userIds.length)]);
  const operations: Operation[] = [];

  while (operations.length < OPERATIONS) {
    const [key, from, to, amount] = [randomUUID(), anyUser(), anyUser(), (100 + random(600_000)) / 10_000];
    const send = (kind: string) => (db: Sql) =>
      db<[{ id: string }]>`select private.send_quon(${key}, ${kind}, ${from}, ${to}, ${amount}, null) as id`;

    switch (random(6)) {
      case 0:
      case 1:
        operations.push({ key, run: send("direct") });
        break;
      case 2: {
        const ending = ["claim", "claim", "late claim", "refund"][random(4)];
        const run = async (db: Sql) => {
          const [{ id }] = await send("redpacket")(db);
          if (ending !== "claim") await db`update wallet_transfers set expires_at = now() where id = ${id}`;
          if (ending === "refund") await db`select private.refund_expired_red_packets()`;
          else await db`select private.claim_red_packet(${to}, ${id})`;
        };
        operations.push({ key, run });
        break;
      }
      case 3:
        operations.push({
          key,
          run: (db) =>
            db`select private.top_up_ai_wallet(${key}, ${from}, ceil(${amount}::numeric / 4), null)`,
        });
        break;
      case 4:
        operations.push(await planMallPurchase(from, to));
        break;
      default: {
        const price = 5 * Math.ceil(amount / 2);
        const [{ id }] = await sql<
          [{ id: string }]
        >`select id from private.open_payment_order(${from}, ${price})`;
        operations.push({
          key: `payment:${id}`,
          run: (db) => db`select private.credit_payment_order(${id}, ${price}, 'CNY')`,
        });
      }
    }
  }
  // Side by side in the queue, so that an operation and its repeat run at the same time.
  return operations.flatMap((operation) => (random(4) === 0 ? [operation, operation] : [operation]));
}

test("a thousand concurrent operations, repeated and cut off midway, keep the books", {
  timeout: 180_000,
}, async () => {
  const users = await Promise.all(PRICES.map((price_quon) => createSeller({ price_quon })));
  await Promise.all(
    users.flatMap((user) => [fund(user, 150), signContract(user), acceptPurchaseTerms(user)]),
  );
  const queue = await planOperations(users.map(({ id }) => id));
  const keys = queue.map(({ key }) => key);

  const runName = `random-run-${randomUUID()}`;
  const connect = () => postgres(backend.databaseUrl, { max: 1, connection: { application_name: runName } });
  const killOneAtWork = () => sql`
    select pg_terminate_backend(pid) from (
      select pid from pg_stat_activity where application_name = ${runName} and state = 'active' order by random() limit 1
    ) victim`;

  const acknowledged = new Set<string>();
  const refused = new Set<string>();
  let cutOff = 0;

  async function work() {
    let db = connect();
    for (let operation = queue.shift(); operation; operation = queue.shift()) {
      if (queue.length % 20 === 0) await killOneAtWork();
      try {
        await operation.run(db);
        acknowledged.add(operation.key);
      } catch (error) {
        if (error instanceof Error && FAIR_REFUSAL.test(error.message)) {
          // A second claim is refused after the packet itself was posted.
          (error.message === "already_claimed" ? acknowledged : refused).add(operation.key);
          continue;
        }
        // A deadlock, among others, ends the test here.
        if (!(error instanceof Error && "code" in error && LOST_CONNECTION.test(String(error.code))))
          throw error;
        // The caller cannot know whether it was carried out, and tries again.
        cutOff += 1;
        queue.push(operation);
        await db.end({ timeout: 0 });
        db = connect();
      }
    }
    await db.end({ timeout: 0 });
  }
  await Promise.all(Array.from({ length: CONNECTIONS }, work));

  await assertBooksBalance();
  const posted = await sql<{ key: string }[]>`
    select idempotency_key as key from private.money_postings where idempotency_key = any (${keys})`;
  const postedKeys = new Set(posted.map(({ key }) => key));
  expect(acknowledged.difference(postedKeys), "acknowledged but not posted").toEqual(new Set());
  expect(postedKeys.difference(acknowledged), "posted but never acknowledged").toEqual(new Set());

  const paid = await sql<{ key: string }[]>`
    select 'mall-' || id as key from mall_orders where payment_status = 'paid' and 'mall-' || id = any (${keys})`;
  expect(new Set(paid.map(({ key }) => key))).toEqual(
    new Set([...postedKeys].filter((key) => key.startsWith("mall-"))),
  );
  expect(paid.length).toBeGreaterThan(50);

  expect(cutOff).toBeGreaterThan(10);
  expect(refused.size).toBeGreaterThan(10);
  expect(acknowledged.size).toBeGreaterThan(OPERATIONS / 2);
});
