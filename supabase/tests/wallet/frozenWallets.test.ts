import { randomUUID } from "node:crypto";
import { afterAll, expect, test } from "vitest";
import { sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import {
  assertBooksBalance,
  balanceOf,
  expireRedPacket,
  freezeWallet,
  sendQuon,
} from "../../../local-backend/testing/features/money.ts";
import { createListing, createTrader, giveNumber } from "../../../local-backend/testing/features/numbers.ts";
import { holdAccount } from "../../../local-backend/testing/features/recovery.ts";
import { outcome } from "../numbers/outcome.ts";

afterAll(assertBooksBalance);

test("neither a number nor an unopened red packet leads out of a frozen wallet, but a settlement does", async () => {
  const [frozen, friend] = await Promise.all([createTrader({ quon: 100 }), createTrader({ usd: 100 })]);
  const [number, listed] = [await giveNumber(frozen), await createListing(frozen, 1)];
  const [late, packet] = [
    await sendQuon("redpacket", frozen, friend, 20),
    await sendQuon("redpacket", frozen, friend, 30),
  ];
  await freezeWallet(frozen);

  const loan = { action: "apply", zumi_number: number, loan_amount_usd: 1 };
  const purchase = { listing_id: listed.listingId, pay_method: "USD" };
  const open = (transfer_id: string) => outcome(friend, "wallet-claim-redpacket", { transfer_id });
  await expireRedPacket(late);
  expect([
    await outcome(frozen, "rodeve-list-for-sale", { zumi_number: number, price_usd: 1 }),
    await outcome(frozen, "loan-manage", loan),
    await outcome(friend, "rodeve-buy", purchase),
    await open(packet),
    await open(late),
  ]).toEqual(["wallet_frozen", "wallet_frozen", "not_for_sale", "packet_on_hold", "expired_refunded"]);

  // Whoever forgets their password on purpose keeps nothing by it.
  await holdAccount(frozen);
  const operator = await createOperator();
  const settled = await operator.client.rpc("settle_business_payout", {
    p_admin_user_id: operator.id,
    p_recipient_user_id: frozen.id,
    p_recipient_role: "other",
    p_amount_quon: 70,
    p_currency: "QUON",
    p_payment_method: "quon_internal",
    p_idempotency_key: randomUUID(),
  });
  expect([settled.error, await balanceOf(frozen)]).toEqual([null, 0]);

  await sql`delete from private.recovery_holds where user_id = ${frozen.id}`;
  await sql`update quon_wallets set status = 'active' where user_id = ${frozen.id}`;
  expect([await open(packet), await outcome(friend, "rodeve-buy", purchase)]).toEqual(["ok", "ok"]);
});

/**
 * The book asks whether a user's wallet is frozen before it debits one. These move value past that: out of the system's
 * accounts, or in the form of a number. Each was read with a frozen wallet in mind.
 */
const UNASKED = {
  "private.credit_payment_order": "The card has been charged, and the Quon stays in the wallet.",
  "private.settle_red_packet": "`claim_red_packet` asks before it pays anybody but the sender.",
  "private.refund_expired_red_packets": "Back to the sender.",
  "private.pay_for_number": "`buy_number` asks for the buyer and the seller.",
  "private.hand_over_number":
    "So does `buy_number`, and an auction sells no user's number but by a court's order.",
  "private.take_number_for_auction": "A court's order.",
  "private.close_auction": "A court's order, or the number goes back.",
  "private.sell_to_winner": "The book asks for the winner.",
  "private.collect_holding_fees": "It only takes numbers off sale.",
  "private.unlist_number": "It only takes a number off sale.",
  "private.renew_holding_fee": "The book asks, and the holder stays.",
  "public.sell_reserved_number": "The platform's own number.",
};

test("whatever moves value past the book asks whether its owner's wallet is frozen", async () => {
  const unasked = await sql<{ name: string }[]>`
    with recursive function as (
      select pronamespace::regnamespace || '.' || proname as name, prosrc from pg_proc
      where pronamespace::regnamespace::text in ('public', 'private') and proname !~ '^test_'
    ), call as (
      select name as caller, match[1] as callee
      from function, regexp_matches(prosrc, '((?:private|public)\\.\\w+)\\(', 'g') as match
    ), asking as (
      select 'private.is_wallet_frozen' collate "C" as name
      union
      select caller from call join asking on callee = name where caller <> 'private.book_leg'
    )
    select distinct name from function
    where name not in (select name from asking) and (
      prosrc ~ $re$_leg\\(null, '\\w+', -$re$
      or prosrc ~ 'update public.number_marketplace'
      or name in (select caller from call where callee in ('private.settle_red_packet', 'private.hand_over_number')))
    order by name`;
  expect(unasked.map(({ name }) => name)).toEqual(Object.keys(UNASKED).toSorted());
});
