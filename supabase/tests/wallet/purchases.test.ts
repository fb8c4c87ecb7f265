import { randomUUID } from "node:crypto";
import { afterAll, expect, test } from "vitest";
import { backend, inRolledBackTransaction, runJob, sql } from "../../../local-backend/testing/backend.ts";
import { createOperator } from "../../../local-backend/testing/features/admins.ts";
import {
  acceptPurchaseTerms,
  payUnnoticed,
  pressOnCheckout,
  startCheckout,
} from "../../../local-backend/testing/features/checkout.ts";
import {
  assertBooksBalance,
  balanceOf,
  freezeWallet,
  fund,
  sendQuon,
  signContract,
} from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, passIdentityCheck, type TestUser } from "../../../local-backend/testing/users.ts";

async function createBuyer() {
  const user = await createUser();
  await acceptPurchaseTerms(user);
  return user;
}

const confirm = ({ client }: TestUser, session_id?: string) =>
  callFunction(client, "payment-confirm-session", { session_id });

const buy = async (user: TestUser, amount: number) =>
  pressOnCheckout((await startCheckout(user, amount)).body.session_url, "pay");

const refusalOf = async (user: TestUser, amount: number) => (await startCheckout(user, amount)).body.error;

afterAll(assertBooksBalance);

test("notifications and confirmations credit a paid order once between them", async () => {
  const buyer = await createBuyer();
  const { session_id, session_url } = (await startCheckout(buyer, 250)).body;
  expect(await (await fetch(session_url)).text()).toMatch(/50 Quon.*¥250\.00/s);
  expect((await confirm(buyer)).body).toEqual({ status: "pending" });
  expect(await balanceOf(buyer)).toBe(0);

  const [address] = await Promise.all([
    pressOnCheckout(session_url, "pay"),
    pressOnCheckout(session_url, "pay"),
    confirm(buyer, session_id),
    confirm(buyer),
  ]);
  expect(address).toBe(`${backend.appUrl}/home/profile?recharge=success&session_id=${session_id}`);
  expect((await confirm(buyer)).body).toEqual({ status: "succeeded" });

  expect((await buyer.client.from("v_quon_ledger_enriched").select()).data).toMatchObject([
    {
      change_kind: "quon_purchase",
      amount: 50,
      balance_after: 50,
      stripe_session_id: session_id,
      fiat_amount: 250,
      fiat_currency: "CNY",
      payment_status: "succeeded",
    },
  ]);
});

test("an order that expired unnoticed is credited or closed by the job", async () => {
  const [paid, unpaid] = await Promise.all([createBuyer(), createBuyer()]);
  await payUnnoticed((await startCheckout(paid, 50)).body.session_id);
  await startCheckout(unpaid, 50);
  // Orders that nobody can settle: another amount was paid.
  const odd = await createBuyer();
  await sql`
    with odd as (
      insert into payment_orders (user_id, quon_amount, fiat_amount, fiat_currency, session_id, expires_at)
      select ${odd.id}, 1, 5, 'CNY', gen_random_uuid(), now() from generate_series(1, 9) returning *
    )
    insert into stand_ins.checkouts
      (id, description, minor_amount, currency, success_url, cancel_url, status, expires_at)
    select session_id, '', 1, 'CNY', '', '', 'paid', now() from odd`;
  await sql`update payment_orders set expires_at = now() where user_id in (${paid.id}, ${unpaid.id})`;

  await runJob("settle-expired-checkouts");
  await sql`delete from payment_orders where user_id = ${odd.id}`;
  expect(await balanceOf(paid)).toBe(10);
  expect((await unpaid.client.from("payment_orders").select("status")).data).toEqual([
    { status: "cancelled" },
  ]);
});

test("without a notification, the buyer's own confirmation or next checkout finds the payment", async () => {
  const [buyer, stranger] = await Promise.all([createBuyer(), createUser()]);
  const { session_id } = (await startCheckout(buyer, 50)).body;
  await payUnnoticed(session_id);

  const forged = await fetch(`${backend.url}/functions/v1/payment-notification`, {
    method: "POST",
    body: session_id,
  });
  expect(forged.status).toBe(401);
  expect((await confirm(stranger, session_id)).status).toBe(404);
  expect(await balanceOf(buyer)).toBe(0);

  expect((await confirm(buyer, session_id)).body).toEqual({ status: "succeeded" });
  await payUnnoticed((await startCheckout(buyer, 25)).body.session_id);
  // Whoever presses again for want of the Quon is not led to pay twice.
  expect(await refusalOf(buyer, 25)).toMatchObject({ code: "PAID_ALREADY" });
  expect(await balanceOf(buyer)).toBe(15);
  expect((await startCheckout(buyer, 25)).status).toBe(200);
});

test("a cancelled or replaced checkout can no longer be paid, and uses up no cap", async () => {
  const buyer = await createBuyer();
  const urls: string[] = [];
  for (let round = 0; round < 3; round++) urls.push((await startCheckout(buyer, 5000)).body.session_url);

  expect(await pressOnCheckout(String(urls.at(-1)), "cancel")).toContain("recharge=cancel");
  for (const url of urls) expect(await pressOnCheckout(url, "pay")).toContain("recharge=cancel");
  expect((await confirm(buyer)).body).toEqual({ status: "cancelled" });
  expect(await balanceOf(buyer)).toBe(0);
});

/** The status of the wallet, what its owner was told of it, and the reviews that operators find. */
async function standingOf({ id }: TestUser) {
  const [standing] = await sql<[{ status: string; told: number; reviews: string[] }]>`
    select case when under_review then 'under review' else status end as status,
      (select count(*)::int from chat_messages where sender_id = ${id} and content ~ '^(🔒|🔓)') as told,
      array(select trigger_event || ' ' || review.status from kyc_review_queue review
        where user_id = ${id} order by created_at) as reviews
    from quon_wallets where user_id = ${id}`;
  return standing;
}

test("a card payment that is disputed or refunded by hand freezes the wallet until an operator has looked", async () => {
  const [buyer, operator] = await Promise.all([createBuyer(), createOperator()]);
  const { session_url } = (await startCheckout(buyer, 250)).body;
  await pressOnCheckout(session_url, "pay");
  const approve = () =>
    operator.client
      .from("kyc_review_queue")
      .update({ status: "approved" })
      .match({ user_id: buyer.id, status: "pending" });

  await Promise.all([pressOnCheckout(session_url, "dispute"), pressOnCheckout(session_url, "dispute")]);
  expect(await standingOf(buyer)).toEqual({
    status: "under review",
    told: 1,
    reviews: ["payment_disputed pending"],
  });
  await approve();
  await pressOnCheckout(session_url, "dispute");
  expect(await standingOf(buyer)).toMatchObject({ status: "active", told: 2 });

  await pressOnCheckout(session_url, "refund");
  const reviews = ["payment_disputed approved", "payment_refunded pending"];
  expect(await standingOf(buyer)).toEqual({ status: "under review", told: 3, reviews });

  // Each reason lasts until it is lifted itself.
  await freezeWallet(buyer);
  await approve();
  expect(await standingOf(buyer)).toMatchObject({ status: "frozen", told: 3 });
  expect((await refusalOf(buyer, 5)).message).toContain("frozen");
});

test("what My AI's wallet and an unopened red packet hold is back in the payer's wallet after a dispute", async () => {
  const [buyer, friend] = await Promise.all([createBuyer(), createUser()]);
  const { session_url } = (await startCheckout(buyer, 250)).body;
  await pressOnCheckout(session_url, "pay");
  await signContract(buyer);
  await callFunction(buyer.client, "myai-transfer-to-ai", { amount: 20, idempotency_key: randomUUID() });
  await sendQuon("redpacket", buyer, friend, 30);
  expect(await balanceOf(buyer)).toBe(0);

  await pressOnCheckout(session_url, "dispute");
  await runJob("refund-expired-red-packets");
  expect(await balanceOf(buyer)).toBe(50);
});

test("a dispute that is told of before the payment freezes the wallet once the Quon arrives", async () => {
  const buyer = await createBuyer();
  const { session_id, session_url } = (await startCheckout(buyer, 250)).body;
  await payUnnoticed(session_id);
  await pressOnCheckout(session_url, "dispute");
  expect((await standingOf(buyer)).status).toBe("active");
  await confirm(buyer, session_id);
  expect((await standingOf(buyer)).status).toBe("under review");
  expect((await refusalOf(buyer, 5)).message).toContain("frozen");
});

test("a payment that was returned before its Quon arrived buys none, and freezes nobody", async () => {
  const buyer = await createBuyer();
  const { session_id, session_url } = (await startCheckout(buyer, 250)).body;
  await payUnnoticed(session_id);
  await pressOnCheckout(session_url, "refund");
  for (const _ of ["once", "again"]) {
    expect((await confirm(buyer, session_id)).body).toEqual({ status: "cancelled" });
    await pressOnCheckout(session_url, "pay");
  }
  expect(await balanceOf(buyer)).toBe(0);
  expect(await standingOf(buyer)).toEqual({ status: "active", told: 0, reviews: [] });
});

test("without terms in force, nothing is sold", async () => {
  const buyer = await createBuyer();
  await inRolledBackTransaction(async (tx) => {
    await tx`update legal_agreements set enabled = false where agreement_key = 'quon_purchase_terms'`;
    await expect(tx`select private.open_payment_order(${buyer.id}, 10, 50)`).rejects.toThrow(
      "no_terms_in_force",
    );
  });
});

test("a purchase needs the terms, a whole quantity in range, room in the account and a wallet that is not frozen", async () => {
  const buyer = await createUser();
  expect(await refusalOf(buyer, 250)).toMatchObject({ code: "AGREEMENT_REQUIRED" });
  await acceptPurchaseTerms(buyer);
  await fund(buyer, 9990);

  for (const [amount, code] of [
    [12, "PRICE_CHANGED"],
    [0, "QUANTITY_OUT_OF_RANGE"],
    [-5, "QUANTITY_OUT_OF_RANGE"],
    [5005, "QUANTITY_OUT_OF_RANGE"],
    [55, "ACCOUNT_CAP_EXCEEDED"],
    [50.00000000000001, undefined],
  ] as const) {
    expect((await refusalOf(buyer, amount))?.code, `¥${amount}`).toBe(code);
  }

  await freezeWallet(buyer);
  expect((await refusalOf(buyer, 5)).message).toContain("frozen");
});

test("the daily and monthly caps count open orders too, and are higher once verified", async () => {
  const buyer = await createBuyer();
  await buy(buyer, 5000);
  const openOrder = () => sql`select from private.open_payment_order(${buyer.id}, 1000, 5000)`;
  const orders = await Promise.allSettled([openOrder(), openOrder(), openOrder()]);
  expect(orders.filter(({ status }) => status === "fulfilled")).toHaveLength(1);
  expect((await refusalOf(buyer, 5)).message).toContain("daily_cap");

  await passIdentityCheck(buyer);
  expect(await refusalOf(buyer, 5)).toBeUndefined();

  const overMonthlyCap = inRolledBackTransaction(async (tx) => {
    await tx`update admin_config set value_num = 2001 where key = 'payment.quon.monthly_cap_verified'`;
    await tx`select from private.open_payment_order(${buyer.id}, 1, 5)`;
  });
  await expect(overMonthlyCap).rejects.toThrow("monthly_cap");
});

test("what is bought for one dear number leaves the caps of the day and the account as they were", async () => {
  const buyer = await createBuyer();
  await sql`select from private.open_payment_order(${buyer.id}, 9000, 45000, '21150000888')`;
  await buy(buyer, 5000);
  expect((await refusalOf(buyer, 5)).message).toContain("monthly_cap");
});
