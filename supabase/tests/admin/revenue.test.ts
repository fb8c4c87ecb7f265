/*
 * Checks how revenue is divided and paid out: the split rules of businesses, the platform's profit
 * ratios, the owners of country divisions, and settlements with recipients. Operators act through
 * their own signed-in clients, so the database's permission checks and audit entries are exercised
 * along with the result. Tests that save the shared ratios or insert bulk data do so in a
 * transaction that is rolled back. Several tests send the same call twice or at the same moment,
 * because a settlement must lower a balance once and two operators must not pay the same debt
 * unawares.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { inRolledBackTransaction, signedInAs, sql } from "../../../local-backend/testing/backend.ts";
import { auditedEvents, createOperator } from "../../../local-backend/testing/features/admins.ts";
import {
  acceptPurchaseTerms,
  pressOnCheckout,
  startCheckout,
} from "../../../local-backend/testing/features/checkout.ts";
import {
  assertBooksBalance,
  balanceOf,
  createSplitRule,
  createUserWithQuon,
  historyOf,
  sendQuon,
} from "../../../local-backend/testing/features/money.ts";
import { giveNumber } from "../../../local-backend/testing/features/numbers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser } from "../../../local-backend/testing/users.ts";

test("a split rule keeps the keys that its business pays, and each change is audited", async () => {
  const [operator, key] = await Promise.all([createOperator(), createSplitRule({ creator: 0.6 }, 0.4)]);
  await sql`update business_revenue_splits set paid_keys = '{creator}' where business_key = ${key}`;
  const save = (split_config: Record<string, number>) =>
    operator.client.from("business_revenue_splits").update({ split_config }).eq("business_key", key);

  // Refused because the new split drops creator, which paid_keys names.
  expect((await save({ seller: 0.6 })).error?.message).toBe("paid_key_missing");
  // The key has to be present, but its share may be 0. The total of 0.6 stays as it was.
  expect((await save({ creator: 0, seller: 0.6 })).error).toBeNull();
  // One event for two attempts: the refused change leaves no trace in the audit.
  expect(await auditedEvents(operator)).toEqual(["business_revenue_split_updated"]);
});

// The first row changes two shares that balance each other. The second changes only one of them,
// so the sum is off. The third keeps the balance but adds a ratio of 2, and the fourth names a key
// that this function does not accept.
test.each([
  [{ "profit.charity": 0.03, "profit.asset_pool": 0.33 }, null],
  [{ "profit.charity": 0.03 }, "ratios_must_sum_to_one"],
  [{ "profit.charity": 0.03, "profit.asset_pool": 0.33, "profit.tax_reserve_ratio": 2 }, "out_of_range"],
  [{ "profit.tax_reserve_ratio": 0.2, "myai.auth.cap.daily_max": 1 }, "unknown_key"],
])("the ratios %j are stored together, or refused with %s", async (ratios, refusal) => {
  const operator = await createOperator();
  await inRolledBackTransaction(async (tx) => {
    await tx`select ${signedInAs(tx, operator.id)}`;
    // The second argument is every current value of admin_config, read in the same statement. The
    // query is not sent until it is awaited, so the refusal case below can hand it straight to the
    // assertion.
    const saving = tx`
      select save_profit_ratios(${tx.json(ratios)}, (select jsonb_object_agg(key, value_num) from admin_config))`;
    // Returning the assertion makes the transaction wait for it before rolling back.
    if (refusal) return expect(saving).rejects.toThrow(refusal);

    await saving;
    const audited =
      await tx`select resource_id, after_value from admin_audit_logs where user_id = ${operator.id}`;
    // Mapped from key to new value, the audit entries must equal the ratios sent, so an entry for
    // an untouched key would fail here.
    expect(Object.fromEntries(audited.map((row) => [row.resource_id, row.after_value]))).toEqual(ratios);
  });
});

test("no other way changes one share of the profit alone", async () => {
  const [operator, key] = [await createOperator(), "profit.charity"];
  // Both routes, the table itself and the admin-config-update function, must meet the same rule
  // about the sum; 0.5 for one share alone breaks it.
  const direct = await operator.client.from("admin_config").update({ value_num: 0.5 }).eq("key", key);
  expect(direct.error?.message).toBe("ratios_must_sum_to_one");

  const change = { key, new_value: 0.5, change_reason: "ops review" };
  const { body } = await callFunction(operator.client, "admin-config-update", change);
  expect(body).toMatchObject({ ok: false, error: "ratios_must_sum_to_one" });
});

test("a division's owner is paid while it is active, and its number follows theirs", async () => {
  const [operator, owner, buyer, rule] = await Promise.all([
    createOperator(),
    createUser(),
    createUserWithQuon(200),
    createSplitRule({}, 1),
  ]);
  const divisions = () => operator.client.from("country_division_owners");
  // A fresh id for each purchase keeps the second from passing for a repeat of the first.
  const buy = () => sql`select private.split_revenue(${buyer.id}, ${rule}, 100, '{}', 'QY', ${randomUUID()})`;

  await divisions()
    .upsert({ country_code: "QY", owner_user_id: owner.id, owner_zumi_number: owner.zumiNumber })
    .throwOnError();
  await buy();
  await divisions().update({ active: false }).eq("country_code", "QY").throwOnError();
  await buy();
  // Two purchases of 100 were split, but only the one made while the division was active paid its
  // owner.
  expect(await historyOf(owner)).toEqual(["revenue_share +0.9"]);

  const number = await giveNumber(owner);
  await sql`update users set zumi_number = ${number} where user_id = ${owner.id}`;
  // The division's row was written with the old number, so the new one in the deleted row shows
  // that the change on users was carried over. That change adds no audit event of its own.
  const { data: deleted } = await divisions().delete().eq("country_code", "QY").select("owner_zumi_number");
  expect(deleted).toEqual([{ owner_zumi_number: number }]);
  expect(await auditedEvents(operator)).toEqual([
    "country_division_set",
    "country_division_toggle",
    "country_division_delete",
  ]);
});

test("a payout's recipient is found by number or name, with their newest settlement", async () => {
  const [operator, recipient] = await Promise.all([createOperator(), createUserWithQuon(3)]);
  const find = async (p_search: string) =>
    (await operator.client.rpc("settlement_recipients", { p_search }).throwOnError()).data;
  await operator.client
    .rpc("settle_business_payout", {
      p_admin_user_id: operator.id,
      p_recipient_user_id: recipient.id,
      p_recipient_role: "merchant",
      p_amount_quon: 1,
      p_currency: "QUON",
      p_payment_method: "quon_internal",
      p_idempotency_key: "one",
    })
    .throwOnError();

  // The recipient began with 3 Quon and was settled for 1, which leaves 2.
  const found = expect.objectContaining({
    user_id: recipient.id,
    quon_balance: 2,
    newest: expect.objectContaining({ quon: 1 }),
    found: 1,
  });
  expect(await find(recipient.zumiNumber)).toEqual([found]);
  // The upper-case search shows that names match regardless of case.
  expect(await find(recipient.displayName.toUpperCase())).toEqual([found]);
});

test("before a payout, an operator sees Quon from a disputed payment, however the payer has passed it on", async () => {
  const [operator, payer, friend, accomplice, other] = await Promise.all([
    createOperator(),
    createUserWithQuon(2),
    createUserWithQuon(5),
    createUser(),
    createUser(),
  ]);
  await acceptPurchaseTerms(payer);
  const { session_url } = (await startCheckout(payer, 250)).body;
  await pressOnCheckout(session_url, "pay");
  const packet = await sendQuon("redpacket", payer, friend, 40);
  // The friend starts with 5 Quon and can pass on 42 only after opening the packet of 40.
  await sql`select private.claim_red_packet('open', ${friend.id}, ${packet})`;
  await sendQuon("direct", friend, accomplice, 42);
  await sendQuon("direct", payer, other, 10);
  const disputed = async () =>
    Promise.all(
      [payer, friend, accomplice].map(async ({ zumiNumber: p_search }) => {
        const { data } = await operator.client.rpc("settlement_recipients", { p_search }).throwOnError();
        return data[0]?.disputed_quon;
      }),
    );
  expect(await disputed()).toEqual([0, 0, 0]);

  await pressOnCheckout(session_url, "dispute");
  // The friend has 5 + 40 - 42 = 3 left, and all 3 count. The accomplice holds 42, but only the 40
  // that came from the payer count, not the friend's own 2.
  expect(await disputed()).toEqual([2, 3, 40]);
  await sendQuon("direct", other, accomplice, 10);
  // The 10 that the payer sent to the other user now arrive as well, so the accomplice's share
  // grows from 40 to 50.
  expect(await disputed()).toEqual([2, 3, 50]);
  // Approving the review of the dispute clears the amount for everyone the Quon has reached, not
  // just for the payer.
  await operator.client.from("kyc_review_queue").update({ status: "approved" }).eq("user_id", payer.id);
  expect(await disputed()).toEqual([0, 0, 0]);
});

test("after a year of disputed payments the list of settlements still opens", async () => {
  await inRolledBackTransaction(async (tx) => {
    // Without triggers and foreign keys, so the traders need no accounts.
    await tx`set local session_replication_role = replica`;
    // The numbers 0 to 499 let the 20,000 payments below choose both sides by arithmetic. Payment
    // 1234 has payer 234 and payee (234 + 2 * 7 + 1) % 500 = 249. The offset runs from 1 to 274,
    // so nobody pays themselves and each payment gets its two entries, -20 and +20.
    await tx`create temp table trader on commit drop as select n, gen_random_uuid() as id from generate_series(0, 499) n`;
    await tx`insert into private.money_accounts (owner_id, purpose, currency) select id, 'main', 'Quon' from trader`;
    await tx`
      with payment as (
        select gen_random_uuid() as id, n % 500 as payer, (n % 500 + n / 500 * 7 + 1) % 500 as payee
        from generate_series(0, 19999) n
      ), posting as (
        insert into private.money_postings (id, idempotency_key, legs_digest) select id, id, '' from payment
      )
      insert into private.money_entries (posting_id, account_id, amount, balance_after, kind, created_at)
      select payment.id, account.id, case n when payer then -20 else 20 end, 0, 'transfer', now()
      from payment join trader on n in (payer, payee)
      join private.money_accounts account on owner_id = trader.id`;
    // The first 200 traders each get a disputed order of 500 Quon, paid a year ago, so every
    // transfer above is later than the orders. The reviews are rejected, since an approved one
    // would take its amount out of the reckoning.
    await tx`
      with review as (
        insert into kyc_review_queue (trigger_event, user_id, reason, status)
        select 'payment_disputed', id, '', 'rejected' from trader where n < 200 returning id, user_id
      ), reversal as (
        insert into private.payment_reversals (id, payment_id, review_id) select id, id, id from review
      )
      insert into payment_orders (user_id, quon_amount, fiat_amount, fiat_currency, payment_id, expires_at, paid_at)
      select user_id, 500, 2500, 'CNY', id, now(), now() - interval '1 year' from review`;
    // The rows are uncommitted, so automatic statistics do not cover them; without this the
    // planner would choose its plan from outdated figures.
    await tx`analyze private.money_entries`;

    // As long as a hosted project lets a user's request take.
    await tx`set local statement_timeout = '8s'`;
    // No columns are needed: the test passes if the query ends before the timeout cancels it.
    await tx`select from private.disputed_quon()`;
  });
});

test("a settlement lowers the balance once, however often it is sent", async () => {
  const [operator, recipient] = await Promise.all([createOperator(), createUserWithQuon(10)]);
  const settle = (changes: object = {}) =>
    operator.client.rpc("settle_business_payout", {
      p_admin_user_id: operator.id,
      p_recipient_user_id: recipient.id,
      p_recipient_role: "creator",
      p_amount_quon: 10,
      p_currency: "RMB",
      p_amount_currency: 50,
      p_exchange_rate: 5,
      p_payment_method: "alipay",
      p_payment_reference: "TX-1",
      p_idempotency_key: "first",
      ...changes,
    });

  // Each case spoils one field of a valid settlement: the balance is 10, so 10.0001 is too much,
  // and 10 Quon at a rate of 5 make 50, not 500. All use the key "first", so a refusal must not
  // use that key up for the valid call below.
  for (const [changes, refusal] of [
    [{ p_admin_user_id: recipient.id }, "not_platform_admin"],
    [{ p_amount_quon: -10 }, "invalid_amount"],
    [{ p_amount_quon: 10.0001 }, "insufficient_balance"],
    [{ p_payment_reference: "  " }, "reference_required"],
    [{ p_amount_currency: 500 }, "converted_if_fiat"],
  ] as const) {
    expect((await settle(changes)).error?.message).toContain(refusal);
  }

  const [first, second] = await Promise.all([settle().throwOnError(), settle().throwOnError()]);
  // Both calls succeed with the same id: the later one is answered with the settlement already
  // made.
  expect(second.data).toBe(first.data);
  // The last entry, left out here, is the 10 Quon the recipient started with.
  expect((await historyOf(recipient)).slice(0, -1)).toEqual(["business_settlement -10"]);
  expect(await auditedEvents(operator)).toEqual(["business_payout_settled"]);
  await assertBooksBalance();
});

test("of two operators who record one bank transfer, the second is asked first", async () => {
  const [recipient, other, ...operators] = await Promise.all([
    createUserWithQuon(30),
    createUserWithQuon(10),
    createOperator(),
    createOperator(),
  ]);
  // Each call has its own idempotency key, as two operators' screens would send, so only the
  // recipient and the payment itself can reveal the repeat.
  const settle = ({ id, client }: (typeof operators)[number], changes: object = {}) =>
    client.rpc("settle_business_payout", {
      p_admin_user_id: id,
      p_recipient_user_id: recipient.id,
      p_recipient_role: "creator",
      p_amount_quon: 10,
      p_currency: "RMB",
      p_amount_currency: 50,
      p_exchange_rate: 5,
      p_payment_method: "bank_transfer",
      p_payment_reference: "TX-1",
      p_idempotency_key: randomUUID(),
      ...changes,
    });

  const both = await Promise.all(operators.map((operator) => settle(operator)));
  const refusals = both.flatMap(({ error }) => error ?? []);
  expect(refusals).toMatchObject([{ message: "reference_used" }]);
  // The refusal carries the earlier settlement as JSON in its details, which gives the operator
  // something to compare with.
  const first = JSON.parse(refusals[0]?.details ?? "");
  expect(first).toEqual({ id: both.flatMap(({ data }) => data ?? [])[0], quon: 10, at: expect.any(String) });
  const [operator, colleague] = operators;
  if (!operator || !colleague) throw new Error("no operators");
  // A full-width letter, lower case, and spaces in place of the hyphen still count as the
  // reference TX-1.
  expect((await settle(operator, { p_payment_reference: " ｔx 1 " })).error?.message).toBe("reference_used");
  expect(await balanceOf(recipient)).toBe(20);

  // Not every payout has a reference, but the second operator's list was older than the first payout.
  const unreferenced = {
    p_currency: "QUON",
    p_amount_currency: undefined,
    p_exchange_rate: undefined,
    p_payment_reference: undefined,
  };
  const unseen = await settle(colleague, unreferenced);
  expect(unseen.error?.message).toBe("settled_meanwhile");
  expect(JSON.parse(unseen.error?.details ?? "")).toEqual(first);

  // Both have been shown the first one, and each takes the payment for another.
  const again = { p_earlier_id: first.id };
  // Naming the first settlement lets one more through. The other call is refused, because by then
  // there is a newer settlement that its operator has not been shown.
  const answers = await Promise.all([settle(operator, again), settle(colleague, again)]);
  expect(answers.flatMap(({ error }) => error?.message ?? [])).toEqual(["reference_used"]);
  // The same reference is accepted for a different recipient, without any earlier id.
  await settle(operator, { p_recipient_user_id: other.id }).throwOnError();
  // The recipient was paid twice, 30 - 10 - 10 = 10, and the other user once.
  expect(await Promise.all([balanceOf(recipient), balanceOf(other)])).toEqual([10, 0]);
});
