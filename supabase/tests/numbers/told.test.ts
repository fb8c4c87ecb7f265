/*
 * Plays out sales, auctions, a court order and holding fees on the local backend, then compares
 * the exact notices and USD entries that each person is left with. Traders and numbers are made
 * fresh in each test, and a deadline is reached by moving a date in the database and then running
 * the scheduled job. Notices are compared as ordered lists, so a missing, doubled or swapped one
 * fails. Once the tests are done, the books must still balance.
 */
import { afterAll, expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import { noticesOf } from "../../../local-backend/testing/features/chats.ts";
import { assertBooksBalance } from "../../../local-backend/testing/features/money.ts";
import {
  billHoldingFee,
  createAuction,
  createListing,
  createTrader,
  giveNumber,
} from "../../../local-backend/testing/features/numbers.ts";
import type { TestUser } from "../../../local-backend/testing/users.ts";
import { outcome } from "./outcome.ts";

// Whoever's money or number moves without their pressing a button.

afterAll(assertBooksBalance);

/** The USD in the wallet's history, oldest first and without what the test has given. */
async function usdHistoryOf({ client }: TestUser) {
  // The query names no user. It runs with the trader's own client and relies on the view to show
  // that trader's entries alone, or the other party's would appear in the exact lists below.
  const { data } = await client
    .from("v_quon_ledger_enriched")
    .select()
    .eq("currency", "USD")
    .order("created_at")
    .throwOnError();
  const entries = data.map(({ change_kind, direction, amount }) => `${change_kind} ${direction} ${amount}`);
  // Only the prefix "usd_deposit" is dropped, which is the money given at the start. Entries of an
  // auction deposit, such as "deposit_hold out 50", stay.
  return entries.filter((entry) => !entry.startsWith("usd_deposit"));
}

const bid = (user: TestUser, auction_id: string, bid_amount_usd: number) =>
  outcome(user, "auction-bid", { auction_id, bid_amount_usd });

async function runOut(auctionId: string) {
  // The job closes only what is due, so the end is moved to the present first.
  await sql`update number_auctions set ends_at = now() where id = ${auctionId}`;
  await runJob("run-number-auctions");
}

// On a price of $100 the buyer pays 105 and the seller gets 95. A due fee comes out of the
// seller's part: 95 - 3.47 = 91.53.
test.each([
  { feeIsDue: false, brought: 95, told: "You received $95." },
  {
    feeIsDue: true,
    brought: 91.53,
    told: "You received $91.53. $3.47 went to the holding fee that was due.",
  },
])("a seller learns that a sale has brought $brought", async ({ feeIsDue, brought, told }) => {
  const [seller, buyer] = await Promise.all([createTrader(), createTrader({ usd: 200 })]);
  const { number, listingId } = await createListing(seller, 100);
  // The fee has to be billed before the purchase, since it is the sale that settles it.
  if (feeIsDue) await billHoldingFee(number);
  expect(await outcome(buyer, "rodeve-buy", { listing_id: listingId, pay_method: "USD" })).toBe("ok");
  expect(await noticesOf(seller)).toEqual([`💰 Your Zumi:${number} was sold for $100. ${told}`]);
  expect(await usdHistoryOf(seller)).toEqual([`number_sale in ${brought}`]);
  expect(await usdHistoryOf(buyer)).toEqual(["purchase out 105"]);
});

test("bidders learn that they were outbid, have won or lost their deposit, or can bid again", async () => {
  const [outbid, winner, spoiler] = await Promise.all([
    createTrader({ usd: 100 }),
    createTrader({ usd: 500 }),
    createTrader({ usd: 60.5 }),
  ]);
  // The first auction ends with a winner who can pay, the second with one who cannot.
  const [won, unpaid] = [await createAuction(), await createAuction()];
  // The bids run one after another, because each must beat the one before and the order of the
  // notices follows from them. A bid of 105 from a balance of 100 is accepted: bidding takes the
  // $50 deposit, not the whole amount.
  await bid(outbid, won.id, 105);
  await bid(winner, won.id, 250);
  await bid(outbid, unpaid.id, 105);
  await bid(spoiler, unpaid.id, 110);
  // Both calls start the job at about the same time, yet each outcome may be told only once.
  await Promise.all([runOut(won.id), runOut(unpaid.id)]);

  expect(await noticesOf(outbid)).toEqual([
    `🔨 Someone has bid more than you for Zumi:${won.number}. Your deposit of $50 is back.`,
    `🔨 Someone has bid more than you for Zumi:${unpaid.number}. Your deposit of $50 is back.`,
    `🔨 The winner of Zumi:${unpaid.number} did not pay, so the auction runs again. You can bid anew.`,
  ]);
  expect(await noticesOf(winner)).toEqual([
    `🔨 You won Zumi:${won.number}. $250 was taken from your USD balance. Nobody finds you by it yet: for that, set it as your benefit number.`,
  ]);
  // The deposit is given back before the full price is taken, so the winner pays 250 in all and
  // not 300.
  expect(await usdHistoryOf(winner)).toEqual([
    "deposit_hold out 50",
    "deposit_release in 50",
    "auction_payment out 250",
  ]);
  expect(await noticesOf(spoiler)).toEqual([
    `🔨 You won Zumi:${unpaid.number} for $110, but your USD balance was too low. Your deposit of $50 is lost.`,
  ]);
  // With 60.5 the spoiler can cover the deposit but not the bid of 110. The hold is released and
  // then 50 is forfeited, which leaves 10.5.
  expect(await usdHistoryOf(spoiler)).toEqual([
    "deposit_hold out 50",
    "deposit_release in 50",
    "deposit_forfeit out 50",
  ]);
});

test("a holder learns what a court does to their numbers, and of a fee before it freezes them", async () => {
  const [holder, bidder] = await Promise.all([createTrader(), createTrader({ usd: 500 })]);
  const [taken, overdue] = [await giveNumber(holder), await giveNumber(holder)];
  // Sorted, because the reminder lists the numbers in ascending order.
  const billed = [await giveNumber(holder), await giveNumber(holder)].toSorted();
  const { id } = await createAuction({ zumi_number: taken, initiated_by: "judicial" });
  await bid(bidder, id, 105);
  await runOut(id);
  // At once, since another test may run the job meanwhile.
  await sql.begin(async (tx) => {
    for (const number of [overdue, ...billed]) await billHoldingFee(number, tx);
    // One day past the 30 days that a holder has after the due date, so the job freezes this
    // number.
    await tx`update number_holding_fees set due_at = now() - interval '31 days' where zumi_number = ${overdue}`;
    // A fixed date far ahead keeps the text of the reminder the same whenever the test runs.
    await tx`update number_holding_fees set due_at = '2099-01-31' where zumi_number = any (${billed})`;
  });
  await runJob("collect-holding-fees");
  // The second run must add nothing: the list below has one freeze and one reminder.
  await runJob("collect-holding-fees");

  expect(await noticesOf(holder)).toEqual([
    `⚖️ Your Zumi:${taken} is being auctioned by order of a court.`,
    `⚖️ Your Zumi:${taken} was auctioned by order of a court, and is no longer yours.`,
    `❄️ Your Zumi:${overdue} is frozen, because its holding fee was not paid. Renew it for 5 Quon under "My Zumi Numbers".`,
    `📅 The yearly holding fee (5 Quon a number) is due by 2099-01-31 for Zumi:${billed[0]}, Zumi:${billed[1]}. Pay it under "My Zumi Numbers", or the number is frozen 30 days later.`,
  ]);
});
