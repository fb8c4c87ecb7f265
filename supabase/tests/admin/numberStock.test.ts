/*
 * Follows reserved numbers as an operator puts them on sale at a fixed price or up for auction,
 * and as an auction is cancelled. The procedures are called through the operator's client, and the
 * outcome is read from the market row, the pool's status and the bidder's frozen money. Tests take
 * their numbers from stockNumber and giveNumber, and the steps within a test build on each other,
 * since a number's earlier sale or auction decides what is accepted next.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { inRolledBackTransaction, signedInAs, sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import {
  createTrader,
  giveNumber,
  marketRow,
  stockNumber,
  usdOf,
} from "../../../local-backend/testing/features/numbers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * The changes are spread last, so a test names only the argument it wants to differ. The default
 * price of 600 lies below the bid of 700 used further down.
 */
const startAuction = ({ client }: TestUser, p_number: string, changes: object = {}) =>
  client.rpc("start_number_auction", {
    p_number,
    p_price: 600,
    p_hours: 72,
    p_judicial: false,
    ...changes,
  });

/**
 * Gives undefined when the pool has no row for the number.
 */
const poolStatus = async (number: string) =>
  (await sql`select status from number_reserved_pool where zumi_number = ${number}`)[0]?.status;

test("a reserved number is put on sale once, at its tier's price, and can then be bought", async () => {
  const [operator, buyer, number] = await Promise.all([
    createOperator(),
    createTrader({ usd: 5000, verified: true }),
    stockNumber(null),
  ]);
  await sql`update number_reserved_pool set tier_level = 1 where zumi_number = ${number}`;
  const sell = () => operator.client.rpc("sell_reserved_number", { p_number: number });

  // Setting a tier's price to 0 would disturb other sales, so it is done in a transaction that is
  // rolled back. The sale has to run in that same transaction, because the operator's client could
  // not see the uncommitted price; signedInAs makes the operator its caller.
  await inRolledBackTransaction(async (tx) => {
    await tx`select ${signedInAs(tx, operator.id)}`;
    await tx`update number_tiers set base_price_usd = 0 where tier_level = 1`;
    await expect(tx`select sell_reserved_number(${number})`).rejects.toThrow("price_required");
  });
  // The second argument picks the tier, and a number of tier 9 cannot be sold at a fixed price.
  const auctionOnly = await operator.client.rpc("sell_reserved_number", {
    p_number: await stockNumber(null, 9),
  });
  expect(auctionOnly.error?.message).toBe("tier_requires_auction");
  // The procedure answers with the price, here 10 for tier 1. Trying again finds the number no
  // longer reserved.
  expect((await sell()).data).toBe(10);
  expect((await sell()).error?.message).toBe("not_reserved");

  const listing = await marketRow(number);
  expect(listing).toMatchObject({ status: "active", sale_type: "fixed" });
  await callFunction(buyer.client, "rodeve-buy", {
    listing_id: listing.id,
    pay_method: "USD",
    idempotency_key: randomUUID(),
  });
  expect((await marketRow(number)).holder_user_id).toBe(buyer.id);
});

test("an auction needs a price, a duration and a number that is free, or else a court", async () => {
  const [operator, holder, stock] = await Promise.all([createOperator(), createUser(), stockNumber(null)]);
  const held = await giveNumber(holder);

  // The rows run in order and some depend on earlier ones. The number in stock stays free through
  // two refusals, is auctioned in the last row but one, and is then refused as "in_auction". The
  // held number is refused until p_judicial is set, but even that does not open the holder's own
  // zumiNumber to an auction.
  for (const [number, changes, refusal] of [
    [stock, { p_price: 0 }, "price_required"],
    [stock, { p_hours: 0 }, "invalid_duration"],
    ["123", {}, "invalid_number"],
    ["00887777777", {}, "reserved_segment"],
    [holder.zumiNumber, { p_judicial: true }, "benefit_number"],
    [held, {}, "number_is_held"],
    [held, { p_judicial: true }, undefined],
    [stock, {}, undefined],
    [stock, {}, "in_auction"],
  ] as const) {
    expect((await startAuction(operator, number, changes)).error?.message).toBe(refusal);
  }
  expect((await operator.client.rpc("sell_reserved_number", { p_number: stock })).error?.message).toBe(
    "in_auction",
  );
});

test("an auction has its number's own tier", async () => {
  const operator = await createOperator();
  // No tier is passed to the auction, so the 7 read back can only come from the number.
  const { data: id } = await startAuction(operator, await stockNumber(null, 7)).throwOnError();
  const { data } = await operator.client.from("number_auctions").select("tier_level").eq("id", id).single();
  expect(data).toEqual({ tier_level: 7 });
});

test("a frozen user bids only after the lift, and a cancellation frees the deposit and the number", async () => {
  const [operator, bidder, number] = await Promise.all([
    createOperator(),
    createTrader({ usd: 1000 }),
    stockNumber(null),
  ]);
  const { data: id } = await startAuction(operator, number).throwOnError();
  // Each call makes a new random key, so the bid after the lift is not taken for a repeat of the
  // refused one.
  const bid = () => sql`select private.place_auction_bid(gen_random_uuid()::text, ${bidder.id}, ${id}, 700)`;
  const freezes = () => operator.client.from("user_trade_freezes");
  const setStatus = (status: string) =>
    operator.client.from("number_auctions").update({ status }).eq("id", id);

  await freezes().insert({ user_id: bidder.id, reason: "test", is_permanent: true }).throwOnError();
  await expect(bid()).rejects.toThrow("trading_frozen");
  await freezes().update({ lifted_at: new Date().toISOString() }).eq("user_id", bidder.id).throwOnError();
  await bid();
  // The bid of 700 freezes a tenth of it, 70, and not the whole sum.
  expect([(await usdOf(bidder)).frozen, await poolStatus(number)]).toEqual([70, "auctioned"]);

  // An operator cannot end an auction by writing its status; cancelling is the change that goes
  // through.
  expect((await setStatus("ended")).error?.code).toBe("42501");
  await setStatus("cancelled").throwOnError();
  expect([(await usdOf(bidder)).frozen, await poolStatus(number)]).toEqual([0, "reserved"]);
});

test("a number that was put on sale by mistake has no price once an auction of it is cancelled", async () => {
  const [operator, number] = await Promise.all([createOperator(), stockNumber(null)]);
  await operator.client.rpc("sell_reserved_number", { p_number: number }).throwOnError();
  // The auction starts although the number is already listed at a fixed price. Cancelling it does
  // not bring that listing back: the number returns to the pool and its price is cleared.
  const { data: id } = await startAuction(operator, number).throwOnError();
  await operator.client.from("number_auctions").update({ status: "cancelled" }).eq("id", id).throwOnError();
  expect(await marketRow(number)).toMatchObject({ status: "IN_POOL", price: null });
});
