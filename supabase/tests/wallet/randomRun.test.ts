import { randomUUID } from "node:crypto";
import postgres from "postgres";
import { expect, test } from "vitest";
import { backend, sql } from "../../../local-backend/testing/backend.ts";
import { assertBooksBalance } from "../../../local-backend/testing/features/money.ts";
import { planOperations } from "./randomOperations.ts";
import { type Stage, setStage } from "./randomStage.ts";

const SEED = 20_261_226;
const OPERATIONS = 1500;
const CONNECTIONS = 12;

const FAIR_REFUSALS = [
  ...["insufficient_balance", "self_transfer_forbidden", "own_room", "ai_wallet_killed"],
  ...["insufficient_usd", "INSUFFICIENT_QUON", "not_for_sale", "own_listing", "TRANSFER_LIMIT_EXCEEDED"],
  ...[
    "not_holder",
    "benefit_number",
    "number_is_listed",
    "number_is_collateral",
    "in_auction",
    "price_pending",
    "benefit_number_changed",
  ],
  ...[
    "no_fee_due",
    "loan_too_large",
    "QUARANTINED",
    "settled_meanwhile",
    "auction_closed",
    "already_leading",
    "bid_too_low",
    "won_without_paying",
  ],
];
const LOST_CONNECTION = /^(57P01|CONNECTION_\w+|ECONNRESET|EPIPE)$/;

/** Where the numbers' records disagree with one another or with the book. */
async function faultsOfNumbers({ userIds, numbers }: Stage) {
  const faults = await sql<{ fault: string }[]>`
    with listing as (select * from number_marketplace where zumi_number = any (${numbers})),
    move as (
      select *, count(*) filter (where to_user_id = holder_user_id) over by_number
        - count(*) filter (where from_user_id = holder_user_id) over by_number as kept,
        count(to_user_id) over by_number - count(from_user_id) over by_number as holders
      from number_ownership_history join listing using (zumi_number) window by_number as (partition by zumi_number)
    )
    select zumi_number || ' is not with the one holder whom its history leaves' as fault from move
    where (kept, holders) <> (num_nonnulls(holder_user_id), num_nonnulls(holder_user_id))
    union all
    select listing.zumi_number || ' is collateral without a loan to its holder, or the reverse'
    from listing left join number_loans loan on loan.zumi_number = listing.zumi_number and ended_at is null
    where (status = 'COLLATERAL') <> (borrower_id = holder_user_id is true)
    union all
    select 'the count, the number or the deposits of ' || user_id || ' are wrong'
    from users account join user_wallets using (user_id)
    where user_id = any (${userIds}::uuid[]) and (numbers_held_count, user_id, frozen_usd) is distinct from (
      (select count(*) from number_marketplace where holder_user_id = user_id),
      (select holder_user_id from number_marketplace where zumi_number = account.zumi_number and status = 'OWNED'),
      (select coalesce(sum(deposit_usd), 0) from number_auction_bids where bidder_id = user_id and status = 'active'))
    union all
    select owner_id || ' was paid for other sales than their own' from private.money_accounts account
    where owner_id = any (${userIds}::uuid[]) and (purpose, currency) = ('main', 'USD')
      and (select count(*) from private.money_entries where account_id = account.id and kind = 'number_sale') <> (
        select count(*) from number_ownership_history where from_user_id = owner_id and transaction_type = 'user_transfer')
    union all
    select 'bid ' || id || ' is won without a payment, or the reverse' from number_auction_bids bid
    where bidder_id = any (${userIds}::uuid[]) and status <> 'outbid'
      and (status = 'won') <> exists (select from private.money_postings where idempotency_key = 'auction-payment:' || bid.id)`;
  return faults.map(({ fault }) => fault);
}

test("concurrent operations, repeated and cut off midway, keep the books and leave every number one holder", {
  timeout: 180_000,
}, async () => {
  const stage = await setStage();
  const queue = await planOperations(stage, SEED, OPERATIONS);
  const keys = queue.flatMap(({ key }) => key ?? []);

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
        if (operation.key) acknowledged.add(operation.key);
      } catch (error) {
        if (error instanceof Error && FAIR_REFUSALS.includes(error.message)) {
          if (operation.key) refused.add(operation.key);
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
  expect(await faultsOfNumbers(stage)).toEqual([]);
  const stopped = await sql`
    select distinct balance::float from ai_execution_wallets
    where user_id = any (${stage.userIds}::uuid[]) and killed_at is not null`;
  expect(stopped, "what a stopped My AI holds").toEqual([{ balance: 0 }]);

  const posted = await sql<{ key: string }[]>`
    select coalesce(deed.key, posting.idempotency_key) as key
    from private.money_postings posting left join private.deeds deed on posting.idempotency_key = 'deed:' || deed.id
    where coalesce(deed.key, posting.idempotency_key) = any (${keys})`;
  const postedKeys = new Set(posted.map(({ key }) => key));
  expect(acknowledged.difference(postedKeys), "acknowledged but not posted").toEqual(new Set());
  expect(postedKeys.difference(acknowledged), "posted but never acknowledged").toEqual(new Set());

  const paid = await sql<{ key: string }[]>`
    select 'mall-' || id as key from mall_orders where payment_status = 'paid' and 'mall-' || id = any (${keys})`;
  expect(new Set(paid.map(({ key }) => key))).toEqual(
    new Set([...postedKeys].filter((key) => key.startsWith("mall-"))),
  );
  expect(paid.length).toBeGreaterThan(50);

  const [carriedOut] = await sql<[Record<string, boolean>]>`
    select count(*) filter (where transaction_type = 'user_transfer') > 20 as sales,
      count(*) filter (where transaction_type = 'auction') > 3 as auctions,
      exists (select from number_loans where zumi_number = any (${stage.numbers})) as loans,
      exists (select from users where zumi_number = any (${stage.numbers})) as swaps,
      exists (select from livestream_tips where room_id = any (${stage.roomIds}::uuid[])) as tips,
      exists (
        select from pageant_quon_transactions where contestant_id = any (${stage.contestantIds}::uuid[])) as votes,
      exists (
        select from number_auction_bids where bidder_id = any (${stage.userIds}::uuid[]) and status = 'unpaid'
      ) as "winners who cannot pay",
      (
        select count(*) filter (where status = 'refunded') > 5 and count(*) filter (where held_quon > 0) > 5
        from payment_orders where user_id = any (${stage.userIds}::uuid[])
      ) as "top-ups for numbers",
      exists (select from business_settlements where admin_user_id = ${stage.operatorId}) as settlements,
      (select count(*) > 10 from ai_wallet_charges where user_id = any (${stage.userIds}::uuid[])) as "My AI's purchases"
    from number_ownership_history where zumi_number = any (${stage.numbers})`;
  expect(
    Object.keys(carriedOut).filter((kind) => !carriedOut[kind]),
    "too seldom carried out",
  ).toEqual([]);

  expect(cutOff).toBeGreaterThan(10);
  expect(refused.size).toBeGreaterThan(10);
  expect(acknowledged.size).toBeGreaterThan(OPERATIONS / 3);
});
