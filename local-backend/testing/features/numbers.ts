import { randomInt } from "node:crypto";
import type { ISql } from "postgres";
import type { Tables, TablesInsert } from "../../../supabase/database.types.ts";
import { sql } from "../backend.ts";
import { createUser, passIdentityCheck } from "../users.ts";
import { fund } from "./money.ts";

type User = { id: string };

/** A number of the open range that nobody has. Its dull ending keeps it below the tiers that ask for a check. */
export function unissuedNumber() {
  const digits = `21${randomInt(30_000_000, 100_000_000)}`;
  return digits + [..."4730"].find((digit) => !digits.slice(-3).includes(digit));
}

export async function createTrader({ usd = 0, quon = 0, verified = false } = {}) {
  const user = await createUser();
  if (usd) await fund(user, usd, "USD");
  if (quon) await fund(user, quon);
  if (verified) await passIdentityCheck(user);
  return user;
}

export async function marketRow(number: string) {
  const [row] = await sql<[Tables<"number_marketplace">]>`
    select * from number_marketplace where zumi_number = ${number}`;
  return row;
}

/** A number in the platform's stock. */
export async function stockNumber(price: number | null, tier = 1) {
  const number = unissuedNumber();
  await sql`select private.stock_number(${number}, ${price})`;
  await sql`update number_marketplace set tier_level = ${tier} where zumi_number = ${number}`;
  return number;
}

/** A further number for the user, as if bought from the platform for $100. */
export async function giveNumber(holder: User, tier = 1) {
  const number = await stockNumber(null, tier);
  await sql`select private.hand_over_number(${number}, ${holder.id}, 'platform_sale', 100)`;
  return number;
}

/** As on the 1 January after the number was bought. */
export async function billHoldingFee(number: string, db: ISql = sql) {
  await db`
    update number_ownership_history set created_at = created_at - interval '1 year' where zumi_number = ${number}`;
  await db`
    select private.bill_holding_fee(zumi_number, holder_user_id) from number_marketplace where zumi_number = ${number}`;
}

export async function createListing(seller: User, price: number, tier = 1) {
  const number = await giveNumber(seller, tier);
  await sql`select private.list_number(${seller.id}, ${number}, ${price}, null)`;
  return { number, listingId: (await marketRow(number)).id };
}

/** By default it runs for an hour from $100, in steps of $5, with a deposit of $50. */
export async function createAuction(columns: Partial<TablesInsert<"number_auctions">> = {}) {
  const auction = {
    zumi_number: unissuedNumber(),
    starting_price_usd: 100,
    current_price_usd: 100,
    status: "active",
    starts_at: new Date(Date.now() - 60_000).toISOString(),
    ends_at: new Date(Date.now() + 3_600_000).toISOString(),
    ...columns,
  };
  const [{ id }] = await sql<[{ id: string }]>`insert into number_auctions ${sql(auction)} returning id`;
  return { id, number: auction.zumi_number };
}

export async function usdOf(user: User) {
  const [wallet] = await sql<[{ balance: number; frozen: number }]>`
    select usd_balance::float as balance, frozen_usd::float as frozen from user_wallets where user_id = ${user.id}`;
  return wallet;
}
