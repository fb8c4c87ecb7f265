import { afterAll, expect, test } from "vitest";
import { runJob, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { acceptPurchaseTerms, pressOnCheckout } from "../../../local-backend/testing/features/checkout.ts";
import {
  assertBooksBalance,
  balanceOf,
  freezeWallet,
  isWalletFrozen,
  signContract,
} from "../../../local-backend/testing/features/money.ts";
import {
  billHoldingFee,
  createAuction,
  createListing,
  createTrader,
  marketRow,
  stockNumber,
  unissuedNumber,
  usdOf,
} from "../../../local-backend/testing/features/numbers.ts";
import { holdAccount } from "../../../local-backend/testing/features/recovery.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import type { TestUser } from "../../../local-backend/testing/users.ts";
import { passIdentityCheck } from "../../../local-backend/testing/users.ts";
import { outcome } from "./outcome.ts";

afterAll(assertBooksBalance);

const buy = (buyer: TestUser, listing_id: string, more: object = {}) =>
  outcome(buyer, "rodeve-transfer", { listing_id, pay_method: "USD", ...more });

const buyFirstHand = (buyer: TestUser, zumi_number: string) =>
  outcome(buyer, "rodeve-first-hand-generate", { zumi_number, confirm: true, pay_method: "Quon" });

test("a sign-up holds its number, and the row does not tell when it signed up", async () => {
  const user = await createTrader();
  expect(await marketRow(user.zumiNumber)).toMatchObject({ holder_user_id: user.id, created_at: null });
  expect(
    await sql`select benefit_zumi_number, numbers_held_count from users where user_id = ${user.id}`,
  ).toEqual([{ benefit_zumi_number: user.zumiNumber, numbers_held_count: 1 }]);
});

test.each([
  { pay_method: "USD", expected_total: 105, usdLeft: 95, quonLeft: 200 },
  { pay_method: "Quon", expected_total: 136.8, usdLeft: 200, quonLeft: 63.2 },
])("a resale paid in $pay_method gives the seller $95, once", async ({ usdLeft, quonLeft, ...payment }) => {
  const [seller, buyer] = await Promise.all([createTrader(), createTrader({ usd: 200, quon: 200 })]);
  const { number, listingId } = await createListing(seller, 100);
  await sql`select private.name_number_heir(${seller.id}, ${number}, ${buyer.zumiNumber}, 'manual')`;

  const order = { ...payment, idempotency_key: "once" };
  expect([await buy(buyer, listingId, order), await buy(buyer, listingId, order)]).toEqual(["ok", "ok"]);

  expect((await usdOf(seller)).balance).toBe(95);
  expect([(await usdOf(buyer)).balance, await balanceOf(buyer)]).toEqual([usdLeft, quonLeft]);
  expect(await marketRow(number)).toMatchObject({ holder_user_id: buyer.id, status: "OWNED", price: null });
  expect(await sql`select from number_heirs where zumi_number = ${number}`).toHaveLength(0);
  expect(await sql`select numbers_held_count from users where user_id = ${buyer.id}`).toEqual([
    { numbers_held_count: 2 },
  ]);
});

test.each(["USD", "Quon"])(
  "a sale in %s pays the holding fee that is due, and must cover it",
  async (pay_method) => {
    const [seller, buyer] = await Promise.all([createTrader(), createTrader({ usd: 50, quon: 50 })]);
    const { number, listingId } = await createListing(seller, 1);
    await sql`
      update number_ownership_history set created_at = created_at - interval '1 year' where zumi_number = ${number}`;
    expect(await buy(buyer, listingId, { pay_method })).toBe("holding_fee_not_covered");
    await billHoldingFee(number);
    const offer = { zumi_number: number, price_usd: 3 };
    expect(await outcome(seller, "rodeve-list-for-sale", offer)).toBe("holding_fee_not_covered");

    await sql`select private.list_number(${seller.id}, ${number}, 10, null)`;
    expect(await buy(buyer, listingId, { pay_method })).toBe("ok");
    expect((await usdOf(seller)).balance).toBe(6.03);
    expect(await sql`select user_id, status from number_holding_fees where zumi_number = ${number}`).toEqual([
      { user_id: seller.id, status: "paid" },
    ]);
  },
);

test("of simultaneous buyers one pays and holds, also of a number that is yet to be issued", async () => {
  const buyers = await Promise.all([1, 2, 3].map(() => createTrader({ usd: 105, quon: 100 })));
  const { listingId } = await createListing(await createTrader(), 100);
  const number = unissuedNumber();

  const resales = await Promise.all(buyers.map((buyer) => buy(buyer, listingId)));
  const issues = await Promise.all(buyers.map((buyer) => buyFirstHand(buyer, number)));

  expect(resales.toSorted()).toEqual(["not_for_sale", "not_for_sale", "ok"]);
  expect(issues.toSorted()).toEqual(["already_owned", "already_owned", "ok"]);
  const balances = await Promise.all(buyers.map(async (buyer) => (await usdOf(buyer)).balance));
  expect(balances).toEqual(resales.map((result) => (result === "ok" ? 0 : 105)));
});

type Deal = { buyer: TestUser; seller: TestUser; number: string };
const change = ({ number }: Deal, columns: Record<string, string | number>) =>
  sql`update number_marketplace set ${sql(columns)} where zumi_number = ${number}`;
const freezeTrading = ({ id }: TestUser) =>
  sql`insert into user_trade_freezes (user_id, reason, is_permanent) values (${id}, 'Fraud', true)`;

test.each<[string, string, (deal: Deal) => PromiseLike<unknown>]>([
  ["a new price", "price_changed", (deal) => change(deal, { price: 101 })],
  ["an unverified buyer of tier 3", "KYC_REQUIRED", (deal) => change(deal, { tier_level: 3 })],
  [
    "a buyer of tier 7 without the advanced check",
    "KYC_REQUIRED",
    (deal) => Promise.all([passIdentityCheck(deal.buyer), change(deal, { tier_level: 7 })]),
  ],
  ["a listing under review", "not_for_sale", (deal) => change(deal, { status: "pending" })],
  ["a frozen number", "number_frozen", (deal) => change(deal, { status: "FROZEN" })],
  ["a frozen buyer", "trading_frozen", ({ buyer }) => freezeTrading(buyer)],
  ["a frozen seller", "not_for_sale", ({ seller }) => freezeTrading(seller)],
  ["a recovered buyer", "account_on_hold", ({ buyer }) => holdAccount(buyer)],
  ["a recovered seller", "not_for_sale", ({ seller }) => holdAccount(seller)],
  [
    "a fourth resale in 30 days",
    "TRANSFER_LIMIT_EXCEEDED",
    ({ number }) => sql`
      insert into number_ownership_history (zumi_number, transaction_type)
      select ${number}, 'user_transfer' from generate_series(1, 3)`,
  ],
])("%s is refused and changes nothing", async (_case, code, arrange) => {
  const [seller, buyer] = await Promise.all([createTrader(), createTrader({ usd: 200 })]);
  const { number, listingId } = await createListing(seller, 100);
  await arrange({ buyer, seller, number });

  expect(await buy(buyer, listingId, { expected_total: 105 })).toBe(code);
  expect((await marketRow(number)).holder_user_id).toBe(seller.id);
  expect((await usdOf(buyer)).balance).toBe(200);
});

test("the platform sells priced stock without limit, and issues one new number for life", async () => {
  const buyer = await createTrader({ quon: 500, verified: true });
  const numbers = [
    unissuedNumber(),
    unissuedNumber(),
    await stockNumber(10),
    await stockNumber(null),
    await stockNumber(10, 7),
    (await createListing(await createTrader(), 10)).number,
  ];
  const results = [];
  for (const number of numbers) results.push(await buyFirstHand(buyer, number));
  expect(results).toEqual([
    "ok",
    "first_hand_limit",
    "ok",
    "price_pending",
    "tier_requires_auction",
    "already_owned",
  ]);
});

test("the first-hand check says why a number cannot be issued", async () => {
  const reasons = {
    [unissuedNumber()]: null,
    "88812345670": "phase_not_opened",
    "21119900512": "legacy_211_reserved",
    "21333333333": "tier_requires_auction",
    [await stockNumber(10)]: "in_reserved_pool",
    [(await createAuction()).number]: "in_auction",
    [(await createTrader()).zumiNumber]: "already_owned",
  };
  for (const [_num, reason] of Object.entries(reasons)) {
    const { data } = await visitorClient().rpc("rodeve_first_hand_quote", { _num });
    expect(data).toMatchObject({ allowed: reason === null, reason });
  }
});

test("My AI pays the quoted price only under a grant for all apps", async () => {
  const user = await createTrader({ quon: 100 });
  await signContract(user);
  await sql`select private.top_up_ai_wallet(${`test:${user.id}`}, ${user.id}, 50, null)`;
  const zumi_number = await stockNumber(10);
  const ask = async (confirm: boolean) =>
    (await callFunction(user.client, "myai-purchase-number", { zumi_number, confirm })).body;

  expect(await ask(false)).toMatchObject({
    price_quon: 12.96,
    quon_marketplace_discount: 0.9,
    can_ai_pay: true,
  });
  expect(await ask(true)).toMatchObject({ action: "show_payment_card", shortfall_quon: 0 });

  await sql`
    insert into ai_authorizations (user_id, scope_apps, per_call_cap_quon, daily_cap_quon, monthly_cap_quon)
    values (${user.id}, '{*}', 50, 50, 50)`;
  expect(await ask(true)).toEqual({ zumi_number });
  expect([await balanceOf(user, "ai"), await balanceOf(user)]).toEqual([37.04, 50]);
});

const quonOf = async (user: TestUser) => {
  const { data } = await user.client.from("user_wallets").select("quon_balance, frozen_quon").single();
  return [data?.quon_balance, data?.frozen_quon];
};

test("a price above the account cap is topped up by no more than its shortfall", async () => {
  const buyer = await createTrader({ quon: 100 });
  const { listingId } = await createListing(await createTrader(), 10_000);
  const order = (qty_quon: number, expected_total = qty_quon * 5) => ({
    qty_quon,
    expected_total,
    purpose: "number_purchase",
    ref_id: listingId,
  });
  const topUp = (quantity: number) => outcome(buyer, "quon-purchase-init", order(quantity));

  const refused = await callFunction(buyer.client, "rodeve-buy", {
    listing_id: listingId,
    pay_method: "Quon",
  });
  expect(refused.body.error).toMatchObject({ code: "INSUFFICIENT_QUON", details: { topup_qty: 13_580 } });

  expect(await topUp(13_580)).toBe("KYC_REQUIRED");
  await passIdentityCheck(buyer);
  expect(await topUp(13_580)).toBe("AGREEMENT_REQUIRED");
  await acceptPurchaseTerms(buyer);
  expect(await topUp(13_581)).toBe("ABOVE_SHORTFALL");
  const atOldPrice = order(13_580, 13_580 * 4);
  expect(await outcome(buyer, "quon-purchase-init", atOldPrice)).toBe("PRICE_CHANGED");

  const { body } = await callFunction(buyer.client, "quon-purchase-init", order(13_580));
  await pressOnCheckout(body.session_url, "pay");
  await expect.poll(() => quonOf(buyer)).toEqual([100, 13_580]);
  expect(await topUp(1)).toBe("ABOVE_SHORTFALL");
  expect(await buy(buyer, listingId, { pay_method: "Quon" })).toBe("ok");
  expect(await quonOf(buyer)).toEqual([0, 0]);
});

/** A buyer who has paid for what a number of $10,000 needs. */
async function topUpFor(listingId: string) {
  const buyer = await createTrader({ quon: 100, verified: true });
  await acceptPurchaseTerms(buyer);
  const purpose = "number_purchase";
  const order = { qty_quon: 13_580, expected_total: 67_900, purpose, ref_id: listingId };
  const { body } = await callFunction(buyer.client, "quon-purchase-init", order);
  await pressOnCheckout(body.session_url, "pay");
  await expect.poll(() => quonOf(buyer)).toEqual([100, 13_580]);
  const [seller] = await sql<[{ id: string }]>`
    select holder_user_id as id from number_marketplace where id = ${listingId}`;
  async function refundedYuan() {
    await runJob("refund-number-topups");
    const [checkout] = await sql<[{ refunded: number }]>`
      select refunded from stand_ins.checkouts where id = ${body.session_id}`;
    return checkout.refunded / 100;
  }
  const dispute = () => pressOnCheckout(body.session_url, "dispute");
  return { buyer, seller, refundedYuan, dispute };
}

test("a top-up for a number buys nothing else, and goes back to the card when the listing is withdrawn", async () => {
  const { number, listingId } = await createListing(await createTrader(), 10_000);
  const { buyer, seller, refundedYuan } = await topUpFor(listingId);
  const other = await createListing(await createTrader(), 1000);
  expect(await buy(buyer, other.listingId, { pay_method: "Quon" })).toBe("INSUFFICIENT_QUON");
  expect(await refundedYuan()).toBe(0);

  await holdAccount(buyer);
  await sql`select private.unlist_number(${seller.id}, ${number})`;
  // The bank may have returned it already.
  await freezeWallet(buyer);
  expect(await refundedYuan()).toBe(0);
  await sql`update quon_wallets set status = 'active' where user_id = ${buyer.id}`;
  expect([await refundedYuan(), await refundedYuan()]).toEqual([67_900, 67_900]);
  expect(await quonOf(buyer)).toEqual([100, 0]);
  const { data: lines } = await buyer.client.from("chat_messages").select("content").like("content", "💳%");
  expect(lines).toHaveLength(1);
  expect(await isWalletFrozen(buyer)).toBe(false);

  await sql`delete from private.recovery_holds where user_id = ${buyer.id}`;
  // The provider keeps its fee for each, so there are three a month, with those that may yet go back.
  await sql`select private.list_number(${seller.id}, ${number}, 10000, null)`;
  for (const price of [50, 55]) {
    const [{ id }] = await sql<[{ id: string }]>`
      select id from private.open_payment_order(${buyer.id}, ${price / 5}, ${price}, ${number})`;
    await sql`select private.credit_payment_order(${id}, ${price}, 'CNY')`;
  }
  const order = { qty_quon: 13_000, expected_total: 65_000, purpose: "number_purchase", ref_id: listingId };
  expect(await outcome(buyer, "quon-purchase-init", order)).toBe("TOO_MANY_REFUNDS");
});

test("a disputed top-up buys no number, and is owed to the card until an operator has looked", async () => {
  const { buyer, refundedYuan, dispute } = await topUpFor(
    (await createListing(await createTrader(), 10_000)).listingId,
  );
  await dispute();
  expect([await quonOf(buyer), await refundedYuan()]).toEqual([[100, 0], 0]);
  const reviews = await sql`
    update kyc_review_queue set status = 'approved' where user_id = ${buyer.id} returning reason`;
  expect(reviews).toEqual([
    { reason: expect.stringContaining("13580 Quon held for a number are taken back") },
  ]);
  expect(await refundedYuan()).toBe(67_900);
});

test("what a cheaper price leaves of the top-up goes back to the card, and after a day all of it", async () => {
  const { number, listingId } = await createListing(await createTrader(), 10_000);
  const [first, second] = [await topUpFor(listingId), await topUpFor(listingId)];
  await sql`update payment_orders set paid_at = now() - interval '25 hours' where user_id = ${second.buyer.id}`;
  expect([await first.refundedYuan(), await second.refundedYuan()]).toEqual([0, 67_900]);

  await sql`select private.list_number(${first.seller.id}, ${number}, 100, null)`;
  expect(await buy(first.buyer, listingId, { pay_method: "Quon" })).toBe("ok");
  expect(await first.refundedYuan()).toBe((13_580 - 37) * 5);
  expect(await quonOf(first.buyer)).toEqual([0.2, 0]);
});

test("the iOS app is offered only Quon", async () => {
  const { data } = await visitorClient().functions.invoke("marketplace-quote", {
    body: { intent: "first_hand", zumi_number: await stockNumber(10) },
    headers: { "x-platform-source": "app", "user-agent": "Mozilla/5.0 (iPhone)" },
  });
  expect(data).toMatchObject({ ios_usd_blocked: true, payment_options: [{ method: "Quon", amount: 12.96 }] });
});
