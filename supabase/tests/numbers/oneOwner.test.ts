import { randomInt, randomUUID } from "node:crypto";
import { afterAll, expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { assertBooksBalance, fund } from "../../../local-backend/testing/features/money.ts";
import {
  createAuction,
  giveNumber,
  stockNumber,
  unissuedNumber,
} from "../../../local-backend/testing/features/numbers.ts";
import { drawFrom, payments, seededRandom } from "../wallet/randomOperations.ts";
import { createPlayers } from "../wallet/randomStage.ts";

const SEED = 20_270_101;
const ACCOUNTS = 10;
const MONTHS = 12;
const STEPS_A_MONTH = 100;

afterAll(assertBooksBalance);

/** In Quon: all their money and what they could still borrow, less what they have paid by card. */
async function wealthOf(userIds: string[]) {
  const [{ wealth }] = await sql<[{ wealth: number }]>`
    select (
      (select sum(balance * case currency when 'USD' then private.quon_per_usd() else 1 end)
       from private.money_accounts where owner_id = any (${userIds}::uuid[])) +
      (select coalesce(sum(amount), 0) from wallet_transfers
       where from_user_id = any (${userIds}::uuid[]) and status = 'pending_claim') -
      (select coalesce(sum(fiat_amount - coalesce(refund_amount, 0)), 0) / 7.2 * private.quon_per_usd()
       from payment_orders where user_id = any (${userIds}::uuid[]) and posting_id is not null) +
      (select coalesce(sum(private.lowest_price_paid(zumi_number) / 2 * private.quon_per_usd()), 0)
       from number_marketplace listing
       where holder_user_id = any (${userIds}::uuid[]) and not exists (
         select from number_loans where zumi_number = listing.zumi_number and ended_at is null))
    )::float as wealth`;
  return wealth;
}

/** Lets 30 days pass for these numbers, and for what was topped up to buy one. */
async function passMonth(numbers: string[], userIds: string[]) {
  await sql`
    update number_ownership_history set created_at = created_at - interval '30 days'
    where zumi_number = any (${numbers})`;
  await sql`
    update number_marketplace set quarantine_until = quarantine_until - interval '30 days'
    where zumi_number = any (${numbers})`;
  await runJob("end-number-quarantines");
  await sql`
    update payment_orders set paid_at = paid_at - interval '30 days' where user_id = any (${userIds}::uuid[])`;
  await sql`
    select private.return_number_topup(id) from payment_orders
    where user_id = any (${userIds}::uuid[]) and held_quon > 0`;
}

test("whoever trades and pays among ten accounts of their own for a year gains nothing by any step", {
  timeout: 180_000,
}, async () => {
  const random = seededRandom(SEED);
  const { below, oneOf } = random;
  const players = await createPlayers(Array.from({ length: ACCOUNTS }, (_, place) => 1 + 3.3333 * place));
  const { users: accounts, userIds } = players;
  await Promise.all(accounts.flatMap((account) => [fund(account, 3000), fund(account, 3000, "USD")]));
  const numbers = accounts.map(({ zumiNumber }) => zumiNumber);
  for (const account of accounts) {
    // The last goes only by auction, and may be won for far less than its digits are valued at.
    const fine = `21${randomInt(5000, 10_000)}88888`;
    numbers.push(await giveNumber(account), await stockNumber(1 + below(300)), fine);
  }

  async function holderOf(number: string) {
    const [row] = await sql<{ id: string | null }[]>`
      select holder_user_id as id from number_marketplace where zumi_number = ${number}`;
    return row?.id ?? oneOf(userIds);
  }
  const buy = (number: string) => sql`
    select private.buy_number(
      ${randomUUID()}, ${oneOf(userIds)}, ${number}, false, ${oneOf(["USD", "Quon"])}, null)`;
  /** Half of them end with a sale. */
  async function auction(number: string, court: boolean) {
    const { id } = await createAuction({
      zumi_number: number,
      starting_price_usd: 1,
      current_price_usd: 1,
      initiated_by: court ? "judicial" : "platform",
    });
    const bid = (amount: number) =>
      sql`select private.place_auction_bid(${randomUUID()}, ${oneOf(userIds)}, ${id}, ${amount})`;
    await bid(6 + below(100)).catch(fairRefusal);
    await bid(200 + below(100)).catch(fairRefusal);
    await sql`update number_auctions set status = ${oneOf(["ended", "cancelled"])} where id = ${id}`;
  }

  const steps: Record<string, (number: string) => Promise<unknown>> = {
    buy,
    async "buy a new number"() {
      const number = unissuedNumber();
      await buy(number);
      numbers.push(number);
    },
    async sell(number: string) {
      await sql`select private.list_number(${await holderOf(number)}, ${number}, ${1 + below(90_000) / 100}, null)`;
      await buy(number);
    },
    async borrow(number: string) {
      const holder = await holderOf(number);
      await sql`
        select private.borrow_against_number(${randomUUID()}, ${holder}, ${number}, max_loan_usd)
        from private.quote_number_loan(${holder}, ${number})`;
    },
    async swap(number: string) {
      await sql`
        select private.swap_benefit_number(${randomUUID()}, user_id, benefit_zumi_number, ${number}, 10)
        from users where user_id = ${await holderOf(number)}`;
    },
    bid: (number: string) => auction(number, false),
    "buy from a court": (number: string) => auction(number, true),
    async invite() {
      await sql`
        select private.bind_referrer(${oneOf(userIds)}, zumi_number) from users where user_id = ${oneOf(userIds)}`;
    },
  };
  for (const [name, plan] of Object.entries(payments)) {
    steps[name] = async (number) => {
      const planned = await plan({ ...drawFrom({ ...players, numbers }, random), number });
      for (const { run } of [planned].flat()) await run(sql);
    };
  }

  const done = new Map<string, number>();
  const gains: string[] = [];
  let wealth = await wealthOf(userIds);
  async function noteGain(step: string) {
    const before = wealth;
    wealth = await wealthOf(userIds);
    if (wealth > before + 1e-6) gains.push(`${step}: ${wealth - before} Quon`);
  }
  for (let month = 0; month < MONTHS; month++) {
    for (let count = 0; count < STEPS_A_MONTH; count++) {
      const [name, step] = oneOf(Object.entries(steps));
      const number = oneOf(numbers);
      await step(number).then(() => done.set(name, (done.get(name) ?? 0) + 1), fairRefusal);
      await noteGain(`${name} ${number}`);
    }
    await passMonth(numbers, userIds);
    await noteGain("waiting for a month");
  }

  expect(gains).toEqual([]);
  expect(
    Object.keys(steps).filter((name) => (done.get(name) ?? 0) < 3),
    "too seldom carried out",
  ).toEqual([]);
});

/** A refusal changes nothing. Whatever else goes wrong ends the test. */
function fairRefusal(error: unknown) {
  if (!(error instanceof Error && "code" in error && error.code === "P0001")) throw error;
}
