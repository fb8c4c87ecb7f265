/*
 * Plays number auctions from the first bid to the sale, cancellation or rerun, and checks after
 * the steps who holds the number and what is in the wallets. Bids go through the auction-bid
 * function as the user, while time is moved by setting ends_at or starts_at in the table. Nothing
 * happens at those times by itself: the run-number-auctions job has to run afterwards to open or
 * settle an auction.
 */
import { afterAll, expect, test } from "vitest";
import { locksHeldUpBy, runJob, sql } from "../../../local-backend/testing/backend.ts";
import { assertBooksBalance, freezeWallet, fund } from "../../../local-backend/testing/features/money.ts";
import {
  createAuction,
  createListing,
  createTrader,
  giveNumber,
  marketRow,
  usdOf,
} from "../../../local-backend/testing/features/numbers.ts";
import { holdAccount } from "../../../local-backend/testing/features/recovery.ts";
import type { TestUser } from "../../../local-backend/testing/users.ts";
import { outcome } from "./outcome.ts";

// Catches money that went astray in a test whose own expectations did not notice it.
afterAll(assertBooksBalance);

const bid = (user: TestUser, auction_id: string, bid_amount_usd: number) =>
  outcome(user, "auction-bid", { auction_id, bid_amount_usd });

/**
 * Ends the auction now and lets the job settle it. The job takes up other auctions that are due as
 * well, not just this one.
 */
async function runOut(auctionId: string) {
  await sql`update number_auctions set ends_at = now() where id = ${auctionId}`;
  await runJob("run-number-auctions");
}

test("an outbid deposit is released, even to a frozen wallet, and the winner pays the bid once", async () => {
  const [first, second] = await Promise.all([createTrader({ usd: 200 }), createTrader({ usd: 1000 })]);
  const { id, number } = await createAuction();

  // The bids are awaited in turn, as their order matters. The lowest first bid is 105, and its
  // deposit of 50 stays part of the balance, which remains 200.
  expect([await bid(first, id, 104), await bid(first, id, 105)]).toEqual(["bid_too_low", "ok"]);
  expect(await usdOf(first)).toEqual({ balance: 200, frozen: 50 });
  await freezeWallet(first);
  expect(await bid(second, id, 800)).toBe("ok");
  // The deposit for 800 is 80, a tenth of the bid, whereas 105 froze 50 rather than 10.50.
  expect([(await usdOf(first)).frozen, (await usdOf(second)).frozen]).toEqual([0, 80]);

  await runOut(id);
  // Settling again must change nothing: 1000 less one payment of 800 leaves 200, with the deposit
  // counted towards the price.
  await runOut(id);
  expect(await usdOf(second)).toEqual({ balance: 200, frozen: 0 });
  expect(await marketRow(number)).toMatchObject({ holder_user_id: second.id, status: "OWNED" });
  expect(await bid(first, id, 900)).toBe("auction_closed");
});

test("a winner who cannot pay loses the deposit, and the auction runs again without them", async () => {
  const [honest, spoiler] = await Promise.all([createTrader({ usd: 500 }), createTrader({ usd: 60 })]);
  const { id, number } = await createAuction();
  const labelOf = async ({ client }: TestUser) =>
    (await client.from("number_auctions").select("my_bidder_label").eq("id", id).single()).data
      ?.my_bidder_label;
  // With 60 in the wallet the deposit of 70 for a bid of 700 cannot be frozen, but the 60 for a
  // bid of 600 can. Whether the whole bid can be paid shows only when the auction ends.
  expect([await bid(honest, id, 400), await bid(spoiler, id, 700), await bid(spoiler, id, 600)]).toEqual([
    "ok",
    "insufficient_usd",
    "ok",
  ]);

  await runOut(id);
  expect(await usdOf(spoiler)).toEqual({ balance: 0, frozen: 0 });
  expect(await marketRow(number)).toMatchObject({ holder_user_id: null, status: "PROCESSING" });
  // Gives the spoiler enough money, so that the refusal which follows can only come from the
  // earlier failure to pay.
  await fund(spoiler, 1000, "USD");
  // The auction goes on under the same id but starts afresh: 105 is enough again, although 600 was
  // bid before.
  expect([await bid(spoiler, id, 105), await bid(honest, id, 105)]).toEqual(["won_without_paying", "ok"]);
  const { data: bids } = await spoiler.client
    .from("number_auction_bids")
    .select("bidder_label")
    .eq("auction_id", id)
    .order("created_at");
  const [first, second] = [await labelOf(honest), await labelOf(spoiler)];
  // Refused bids leave no row, so three remain: 400, 600 and the new 105. A bidder keeps the same
  // label in the second round.
  expect(bids?.map(({ bidder_label }) => bidder_label)).toEqual([first, second, first]);

  await runOut(id);
  expect(await usdOf(honest)).toEqual({ balance: 395, frozen: 0 });
  expect(await marketRow(number)).toMatchObject({ holder_user_id: honest.id, status: "OWNED" });
});

test("a hold on the winner's account puts off no sale, and a frozen winner holds up no other auction", async () => {
  const [held, poor, frozen] = await Promise.all([
    createTrader({ usd: 200 }),
    createTrader({ usd: 60 }),
    createTrader({ usd: 200 }),
  ]);
  const auctions = [await createAuction(), await createAuction(), await createAuction()] as const;
  await bid(held, auctions[0].id, 105);
  await bid(poor, auctions[1].id, 105);
  await bid(frozen, auctions[2].id, 105);
  await Promise.all([holdAccount(held), holdAccount(poor), freezeWallet(frozen)]);

  const ids = auctions.map(({ id }) => id);
  // One statement ends all three, so that a single run of the job meets them together.
  await sql`update number_auctions set ends_at = now() where id in ${sql(ids)}`;
  await runJob("run-number-auctions");
  expect((await marketRow(auctions[0].number)).holder_user_id).toBe(held.id);
  // The held account pays 105 of its 200. The poor one cannot pay 105 from 60 and loses its
  // deposit of 50. The frozen wallet is left untouched with its deposit, and its sale waits until
  // the wallet is active again.
  expect(await Promise.all([held, poor, frozen].map(usdOf))).toEqual([
    { balance: 95, frozen: 0 },
    { balance: 10, frozen: 0 },
    { balance: 200, frozen: 50 },
  ]);

  await sql`update quon_wallets set status = 'active' where user_id = ${frozen.id}`;
  await runJob("run-number-auctions");
  expect((await marketRow(auctions[2].number)).holder_user_id).toBe(frozen.id);
});

test("auctions that end together, with bids and without, lock all wallets in order, so that no transfer deadlocks", async () => {
  const [holder, bidder] = [await createTrader(), await createTrader({ usd: 200 })];
  const bidless = await createAuction({ zumi_number: await giveNumber(holder), initiated_by: "judicial" });
  const { id } = await createAuction();
  expect(await bid(bidder, id, 105)).toBe("ok");

  const { job } = await sql.begin(async (tx) => {
    await tx`select private.lock_accounts_of(${[holder.id]}::uuid[])`;
    // Goes through sql and not tx, so that it is committed at once and the job can see it.
    await sql`update number_auctions set ends_at = now() where id in ${sql([bidless.id, id])}`;
    const job = runJob("run-number-auctions");
    // The job must be waiting for the holder's locks before the next line means anything.
    await expect.poll(() => locksHeldUpBy(tx)).not.toHaveLength(0);
    // Fails at once if the job already holds the bidder's account while it waits for the holder's.
    // Holding one and waiting for the other is what could deadlock with a transfer that locks them
    // the other way round.
    await tx`select from private.money_accounts where owner_id = ${bidder.id} for no key update nowait`;
    // The promise is wrapped in an object because a bare one would be awaited before the
    // transaction commits, while the job itself waits for that commit to free the locks.
    return { job };
  });
  await job;
  expect(await marketRow(bidless.number)).toMatchObject({ holder_user_id: holder.id, status: "OWNED" });
});

test("only a court's auction takes a user's listing off sale, and cancelling releases number and deposit for good", async () => {
  const [holder, bidder] = await Promise.all([createTrader(), createTrader({ usd: 200 })]);
  const { number, listingId } = await createListing(holder, 10);
  await expect(createAuction({ zumi_number: number })).rejects.toThrow("number_is_held");
  const { id } = await createAuction({ zumi_number: number, initiated_by: "judicial" });

  await expect(createAuction({ zumi_number: number })).rejects.toThrow("in_auction");
  await expect(createAuction({ zumi_number: holder.zumiNumber })).rejects.toThrow("benefit_number");
  expect(await outcome(bidder, "rodeve-buy", { listing_id: listingId, pay_method: "USD" })).toBe(
    "in_auction",
  );

  await bid(bidder, id, 105);
  // Changing the status is all it takes to release the deposit and return the number. The holder
  // gets it back as OWNED, not as listed for sale.
  await sql`update number_auctions set status = 'cancelled' where id = ${id}`;
  expect(await usdOf(bidder)).toEqual({ balance: 200, frozen: 0 });
  expect(await marketRow(number)).toMatchObject({ holder_user_id: holder.id, status: "OWNED" });
  await expect(sql`update number_auctions set status = 'active' where id = ${id}`).rejects.toThrow();
});

test("a court auctions a pledged number too: cancelled, it is pledged again, and its buyer may borrow", async () => {
  const [holder, bidder] = await Promise.all([createTrader(), createTrader({ usd: 200 })]);
  const zumi_number = await giveNumber(holder);
  const borrow = (user: TestUser) =>
    outcome(user, "loan-manage", { action: "apply", zumi_number, loan_amount_usd: 0.01 });
  expect(await borrow(holder)).toBe("ok");

  const cancelled = await createAuction({ zumi_number, initiated_by: "judicial" });
  await sql`update number_auctions set status = 'cancelled' where id = ${cancelled.id}`;
  // The refusal proves that the pledge is back after the cancellation.
  expect(await borrow(holder)).toBe("number_is_collateral");

  const { id } = await createAuction({ zumi_number, initiated_by: "judicial" });
  await bid(bidder, id, 105);
  await runOut(id);
  // The old holder's pledge does not pass to the buyer, who could not borrow on the number
  // otherwise.
  expect(await borrow(bidder)).toBe("ok");
});

test("an upcoming auction takes bids once the job has opened it", async () => {
  const user = await createTrader({ usd: 200 });
  const { id } = await createAuction({
    status: "pending",
    starts_at: new Date(Date.now() + 600_000).toISOString(),
  });
  expect(await bid(user, id, 105)).toBe("auction_closed");

  // Reaching starts_at is not enough, since the job is what turns a pending auction into one that
  // takes bids.
  await sql`update number_auctions set starts_at = now() where id = ${id}`;
  await runJob("run-number-auctions");
  expect(await bid(user, id, 105)).toBe("ok");
});
