/*
 * Stocks phone-like numbers, hands some to demo users and sets up a few auctions. The order
 * matters: a number is stocked before it is handed over, and handed over before it is listed.
 * Histories are moved back a year before the holding fees are billed, and the bids come last, once
 * the auctions exist and have been run.
 */
import type { SeedContext } from "./context.ts";
import { demoUsers } from "./core.ts";
import { daysAgo } from "./wallet.ts";

const { alice, wei, sofia, kenji } = demoUsers;

const STOCK = [
  "21888888888",
  "21966666666",
  "21168888888",
  "21520099999",
  "21358866666",
  "21773956666",
  "21903745678",
  "21637201314",
  "21735942520",
  "21470938168",
];
const UNPRICED_STOCK = "21592037999";

/**
 * A null price means that the number is held but not offered for sale.
 */
const HOLDINGS = [
  { holder: wei, number: "21873056688", price: 128 },
  { holder: wei, number: "21930675210", price: 36 },
  { holder: wei, number: "21605938888", price: null },
  { holder: sofia, number: "21749302345", price: 58.5 },
  { holder: sofia, number: "21386077777", price: 880 },
  { holder: sofia, number: "21597406868", price: null },
  { holder: alice, number: "21482061688", price: null },
];

const CONTESTED = "21730459666";
/**
 * In rising order above the starting price of 60, and placed in this order.
 */
const BIDS = [
  { bidder: sofia, amount: 65 },
  { bidder: kenji, amount: 80 },
];

/** In days from now. */
const AUCTIONS = [
  { number: "21999999999", price: 12_000, from: -1, to: 6, status: "active" },
  { number: CONTESTED, price: 60, from: -2, to: 3, status: "active" },
  { number: "21777777777", price: 9000, from: 4, to: 11, status: "pending" },
  { number: "21455555555", price: 7500, from: -12, to: -5, status: "active" },
];

export async function seedNumbers({ sql }: SeedContext) {
  // Each number is stocked at the price that value_number works out for it.
  await sql`
    select private.stock_number(number, (private.value_number(number)).price_usd)
    from unnest(${STOCK}::text[]) as number`;
  await sql`select private.stock_number(${UNPRICED_STOCK}, null)`;

  await sql`update users set kyc_status = 'verified' where user_id in (${wei.id}, ${sofia.id})`;
  for (const [serial, { holder, number, price }] of HOLDINGS.entries()) {
    // Stocked without a price, since the number leaves the stock in the next statement, at its
    // computed value.
    await sql`select private.stock_number(${number}, null)`;
    await sql`
      select private.hand_over_number(${number}, ${holder.id}, 'platform_sale', (private.value_number(${number})).price_usd)`;
    if (!price) continue;
    await sql`select private.list_number(${holder.id}, ${number}, ${price}, null)`;
    // Spreads the listings by their place in the whole table, unlisted ones included: the first is
    // listed now, and Sofia's first, at index 3, 2.1 days ago.
    await sql`update number_marketplace set listed_at = ${daysAgo(serial * 0.7)} where zumi_number = ${number}`;
  }
  const held = HOLDINGS.map(({ number }) => number);
  // Makes the holders look like owners of a year's standing before the fee below is billed.
  await sql`
    update number_ownership_history set created_at = created_at - interval '1 year' where zumi_number = any (${held})`;
  await sql`
    select private.bill_holding_fee(zumi_number, holder_user_id) from number_marketplace where zumi_number = any (${held})`;
  // Wei's unlisted number is left with its fee due.
  await sql`
    update number_holding_fees set status = 'paid', paid_at = now()
    where user_id in (${alice.id}, ${wei.id}, ${sofia.id}) and zumi_number <> '21605938888'`;

  for (const { number, price, from, to, status } of AUCTIONS) {
    // The deposit is a tenth of the price but at least 50: 12,000 asks for 1,200, while 60 would
    // give 6 and so asks for 50. The signs are turned because daysAgo counts backwards: from -1 is
    // one day ago, to 6 is six days ahead.
    await sql`
      insert into number_auctions
        (zumi_number, starting_price_usd, current_price_usd, deposit_required_usd, starts_at, ends_at, status)
      values (
        ${number}, ${price}, ${price}, ${Math.max(50, price / 10)},
        ${daysAgo(-from)}, ${daysAgo(-to)}, ${status})`;
  }
  // Runs after all auctions are in, among them one entered as active whose end passed five days
  // ago.
  await sql`select private.run_number_auctions()`;
  for (const { bidder, amount } of BIDS) {
    // The key is new for each bid, so two bids are not taken for the same request.
    await sql`
      select private.place_auction_bid(gen_random_uuid()::text, ${bidder.id}, id, ${amount}) from number_auctions where zumi_number = ${CONTESTED}`;
  }
}
