import { randomUUID } from "node:crypto";
import type { Sql } from "postgres";
import { signedInAs, sql } from "../../../local-backend/testing/backend.ts";
import { AUCTIONS, type Stage } from "./randomStage.ts";

/** `key` is that of the posting which the operation makes if it is carried out, where the caller names it. */
export type Operation = { key?: string; run(db: Sql): Promise<unknown> };

/** The same choices in every run (a Lehmer generator). */
export function seededRandom(seed: number) {
  let state = seed;
  function below(bound: number) {
    state = (state * 48_271) % 2_147_483_647;
    return state % bound;
  }
  function oneOf<T>(choices: readonly T[]) {
    const choice = choices[below(choices.length)];
    if (choice === undefined) throw new Error("There is nothing to choose from.");
    return choice;
  }
  return { below, oneOf };
}

type Players = Pick<Stage, "userIds" | "roomIds" | "contestantIds" | "numbers">;

/** What one operation is about. */
export function drawFrom(
  { userIds, roomIds, contestantIds, numbers }: Players,
  random: ReturnType<typeof seededRandom>,
) {
  return {
    ...random,
    key: randomUUID(),
    from: random.oneOf(userIds),
    to: random.oneOf(userIds),
    amount: (100 + random.below(600_000)) / 10_000,
    number: random.oneOf(numbers),
    roomId: random.oneOf(roomIds),
    contestantId: random.oneOf(contestantIds),
  };
}

type Draw = ReturnType<typeof drawFrom>;

interface StageDraw extends Draw {
  operatorId: string;
  /** The auctions take their turns, so that they close one by one throughout the run. */
  auctionId: string;
}

type Plan<D = Draw> = (draw: D) => Operation | Operation[] | Promise<Operation>;

const send = (db: Sql, kind: string, { key, from, to, amount }: Draw) =>
  db<[{ id: string }]>`select private.send_quon(${key}, ${kind}, ${from}, ${to}, ${amount}, null) as id`;

const transfer: Plan = (draw) => ({ key: draw.key, run: (db) => send(db, "direct", draw) });

const redPacket: Plan = (draw) => {
  const ending = draw.oneOf(["claim", "claim", "late claim", "refund"]);
  async function run(db: Sql) {
    const [{ id }] = await send(db, "redpacket", draw);
    if (ending !== "claim") await db`update wallet_transfers set expires_at = now() where id = ${id}`;
    if (ending === "refund") await db`select private.refund_expired_red_packets()`;
    else await db`select private.claim_red_packet(${id}, ${draw.to}, ${id})`;
  }
  return { key: draw.key, run };
};

const aiTopUp: Plan = ({ key, from, amount }) => ({
  key,
  run: (db) => db`select private.top_up_ai_wallet(${key}, ${from}, ceil(${amount}::numeric / 4), null)`,
});

const aiPurchase: Plan = ({ key, from, amount }) => ({
  key,
  run: (db) => db`
    select private.charge_ai_wallet(
      ${key}, ${from}, round(${amount}::numeric / 8, 4), 'test.buy', 'apps:test', 'number_market')`,
});

/** Places an order for the seller's one product. Paying it, as the buyer, is the operation. */
const mallPurchase: Plan = async ({ from: buyerId, to: sellerId }) => {
  const [{ price, ...order }] = await sql<
    [{ order_id: string; price: string; title: string; description: null }]
  >`
    with product as (
      select * from mall_products where merchant_id = (select id from mall_merchants where user_id = ${sellerId})
    ), placed as (
      insert into mall_orders (buyer_user_id, merchant_id, total_quon)
      select ${buyerId}, merchant_id, price_quon from product returning id
    )
    insert into mall_order_items select placed.id, product.id, 1, price_quon, price_quon from placed, product
    returning order_id, subtotal_quon as price, (select title from product), (select description from product)`;
  const key = `mall-${order.order_id}`;
  const run = (db: Sql) => db`
    select distribute_revenue_atomic(${buyerId}, 'mall_digital', ${price}, 'CN', ${key}, ${db.json({ ...order, buys_again: true })})
    from ${signedInAs(db, buyerId)}`;
  return { key, run };
};

const cardPurchase: Plan = async ({ from, amount }) => {
  const quantity = Math.ceil(amount / 2);
  const price = 5 * quantity;
  const [{ id }] = await sql<
    [{ id: string }]
  >`select id from private.open_payment_order(${from}, ${quantity}, ${price})`;
  return {
    key: `payment:${id}`,
    run: (db) => db`select private.credit_payment_order(${id}, ${price}, 'CNY')`,
  };
};

const tip: Plan = ({ key, from, roomId, oneOf }) => {
  const amount = oneOf([1, 5, 10, 50]);
  return { key, run: (db) => db`select private.tip_live_room(${key}, ${from}, ${roomId}, ${amount})` };
};

/** Other tests rely on the test mode, so the charge that the vote's trigger then skips follows in its transaction. */
const pageantVote: Plan = ({ key, from, contestantId }) => ({
  key: `pageant-vote-${key}`,
  run: (db) =>
    db.unsafe(`do $$
      declare
        v_contestant constant pageant_contestants := (select star from pageant_contestants star where id = '${contestantId}');
        v_vote votes;
      begin
        insert into votes (id, voter_id, event_id, contestant_id, vote_type, vote_count)
        values ('${key}', '${from}', v_contestant.event_id, v_contestant.id, 'paid', 2)
        returning * into v_vote;
        if found then perform private.charge_pageant_vote(v_vote, v_contestant.user_id); end if;
      end $$`),
});

const settlement: Plan<StageDraw> = ({ key, to, amount, operatorId }) => ({
  key,
  run: (db) => db`
    select settle_business_payout(
      ${operatorId}, ${to}, 'creator', ${amount}, 'QUON', 'quon_internal', ${key}, p_newest_id => (
        select id from business_settlements where recipient_user_id = ${to} order by created_at desc limit 1))
    from ${signedInAs(db, operatorId)}`,
});

/** Whoever holds the number when the operation's turn comes, or else someone who does not. */
const holderOf = (db: Sql, { number, from }: Draw) =>
  db`coalesce((select holder_user_id from number_marketplace where zumi_number = ${number}), ${from})`;

const listing: Plan = (draw) => ({
  run: (db) =>
    db`select private.list_number(${holderOf(db, draw)}, ${draw.number}, ${Math.ceil(draw.amount / 3)}, null)`,
});

const withdrawal: Plan = (draw) => ({
  run: (db) => db`select private.unlist_number(${holderOf(db, draw)}, ${draw.number})`,
});

/** It goes back to the card if the number is not for sale by then, and otherwise waits for its purchase. */
const numberTopUp: Plan = async ({ from, number, amount }) => {
  const quantity = Math.ceil(amount / 2);
  const price = 5 * quantity;
  const [{ id }] = await sql<[{ id: string }]>`
    select id from private.open_payment_order(${from}, ${quantity}, ${price}, ${number})`;
  async function run(db: Sql) {
    await db`select private.credit_payment_order(${id}, ${price}, 'CNY')`;
    await db`select private.return_number_topup(${id})`;
  }
  return { key: `payment:${id}`, run };
};

/** Two buyers at once. */
const numberSale: Plan = ({ from, to, number, oneOf }) =>
  [from, to].map((buyer) => {
    const key = randomUUID();
    const method = oneOf(["USD", "Quon"]);
    return {
      key,
      run: (db) => db`select private.buy_number(${key}, ${buyer}, ${number}, false, ${method}, null)`,
    };
  });

const loan: Plan = (draw) => ({
  key: draw.key,
  run: (db) =>
    db`select private.borrow_against_number(${draw.key}, ${holderOf(db, draw)}, ${draw.number}, 4.5)`,
});

const renewal: Plan = (draw) => ({
  key: draw.key,
  run: (db) => db`select private.renew_holding_fee(${draw.key}, ${holderOf(db, draw)}, ${draw.number})`,
});

const swap: Plan = (draw) => ({
  key: draw.key,
  run: (db) => db`
    select private.swap_benefit_number(${draw.key}, user_id, benefit_zumi_number, ${draw.number}, 10)
    from users where user_id = ${holderOf(db, draw)}`,
});

const bid: Plan<StageDraw> = ({ from, auctionId }) => ({
  run: (db) => db`
    select private.place_auction_bid(gen_random_uuid()::text, ${from}, id, current_price_usd + min_increment_usd)
    from number_auctions where id = ${auctionId}`,
});

const job: Plan = ({ from, oneOf }) => {
  const name = oneOf(["run-number-auctions", "collect-holding-fees", "end-number-quarantines"]);
  async function run(db: Sql) {
    await db`
      update number_marketplace set quarantine_until = now() where id = (
        select id from number_marketplace where holder_user_id = ${from} and status = 'QUARANTINED' limit 1)`;
    await db`select private.run_job(${name})`;
  }
  return { run };
};

const auctionEnd = (auctionId: string): Operation => ({
  async run(db) {
    await db`
      update number_auctions set starts_at = now() - interval '1 hour', ends_at = now() where id = ${auctionId}`;
    await db`select private.run_job('run-number-auctions')`;
  },
});

/** The richest of those who may bid wins with more than they have, so the auction runs again. */
const spoiledAuctionEnd = (auctionId: string, userIds: string[]): Operation => ({
  async run(db) {
    await db`
      with bidder as (
        select user_id, auction.id as auction_id,
          greatest(current_price_usd + min_increment_usd, usd_balance + 100) as amount
        from number_auctions auction join number_marketplace using (zumi_number), user_wallets
        where auction.id = ${auctionId} and user_id = any (${userIds}::uuid[])
          and user_id is distinct from holder_user_id
          and not exists (
            select from number_auction_bids
            where auction_id = auction.id and bidder_id = user_id and status in ('active', 'unpaid'))
        order by usd_balance desc limit 1
      )
      select private.place_auction_bid(gen_random_uuid()::text, user_id, auction_id, amount) from bidder`;
    await auctionEnd(auctionId).run(db);
  },
});

const stopMyAI = (userId: string): Operation => ({ run: (db) => db`select private.kill_my_ai(${userId})` });

/** Whatever moves money without a number's changing hands. */
export const payments = {
  transfer,
  redPacket,
  aiTopUp,
  aiPurchase,
  mallPurchase,
  cardPurchase,
  tip,
  pageantVote,
  numberTopUp,
} satisfies Record<string, Plan>;

/** How often each kind is drawn. */
const MIX: [Plan<StageDraw>, number][] = [
  [transfer, 16],
  [redPacket, 8],
  [aiTopUp, 8],
  [aiPurchase, 10],
  [mallPurchase, 10],
  [cardPurchase, 12],
  [tip, 6],
  [pageantVote, 4],
  [settlement, 2],
  [listing, 8],
  [withdrawal, 2],
  [numberTopUp, 4],
  [numberSale, 10],
  [loan, 2],
  [renewal, 2],
  [swap, 2],
  [bid, 8],
  [job, 3],
];

export async function planOperations(stage: Stage, seed: number, count: number) {
  const random = seededRandom(seed);
  const plans = MIX.flatMap(([plan, weight]) => Array.from({ length: weight }, () => plan));
  const operations: Operation[] = [];
  const roundLength = count / AUCTIONS;

  for (const [round, auctionId] of stage.auctionIds.entries()) {
    for (let drawn = 0; drawn < roundLength; drawn++) {
      // Halfway, or another connection may reach the auction's own end first.
      if (round % 3 === 0 && drawn === Math.floor(roundLength / 2))
        operations.push(spoiledAuctionEnd(auctionId, stage.userIds));
      const draw = { ...drawFrom(stage, random), operatorId: stage.operatorId, auctionId };
      operations.push(...[await random.oneOf(plans)(draw)].flat());
    }
    operations.push(auctionEnd(auctionId));
    // Seldom, since it is for good.
    if (round % 3 === 2) operations.push(stopMyAI(random.oneOf(stage.userIds)));
  }
  // Side by side in the queue, so that an operation and its repeat run at the same time.
  return operations.flatMap((operation) => (random.below(4) === 0 ? [operation, operation] : [operation]));
}
