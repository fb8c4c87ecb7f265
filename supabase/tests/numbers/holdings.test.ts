/*
 * Checks what a trader may do with numbers they hold: offer them, swap one in as the benefit
 * number, pay the yearly fee, borrow against them, share them and be asked to sell. Steps mostly
 * go through the backend functions as a signed-in trader and compare a short outcome code, while
 * direct SQL moves dates and statuses that a test cannot wait for, and jobs are started by hand.
 * Each test creates its own traders, so none relies on rows from another. The books are checked
 * once, after the last test, over whatever the tests left behind.
 */
import { afterAll, expect, test } from "vitest";
import {
  inRolledBackTransaction,
  locksHeldUpBy,
  runJob,
  sql,
} from "../../../local-backend/testing/backend.ts";
import {
  assertBooksBalance,
  balanceOf,
  signContract,
} from "../../../local-backend/testing/features/money.ts";
import {
  billHoldingFee,
  createListing,
  createTrader,
  giveNumber,
  marketRow,
  usdOf,
} from "../../../local-backend/testing/features/numbers.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import type { TestUser } from "../../../local-backend/testing/users.ts";
import { outcome } from "./outcome.ts";

afterAll(assertBooksBalance);

const list = (user: TestUser, zumi_number: string) =>
  outcome(user, "rodeve-list-for-sale", { zumi_number, price_usd: 20 });

test("only the holder lists and unlists, and never the benefit number", async () => {
  const [holder, stranger] = await Promise.all([createTrader(), createTrader()]);
  const { number, listingId: listing_id } = await createListing(holder, 10);

  expect(await list(holder, holder.zumiNumber)).toBe("benefit_number");
  const quote = { intent: "list", zumi_number: holder.zumiNumber, price_usd: 20 };
  // The quote must refuse with the same code as the listing itself.
  expect(await outcome(holder, "marketplace-quote", quote)).toBe("benefit_number");
  expect(await list(stranger, number)).toBe("not_holder");
  expect(await outcome(stranger, "rodeve-unlist", { listing_id })).toBe("not_holder");
  expect(await outcome(holder, "rodeve-buy", { listing_id, pay_method: "USD" })).toBe("own_listing");
  // What a second tab still offers after the purchase.
  const spare = await marketRow(await giveNumber(holder));
  // This number was never listed here, yet the answer is still that it is the caller's own.
  expect(await outcome(holder, "marketplace-quote", { intent: "buy", listing_id: spare.id })).toBe(
    "own_listing",
  );

  await sql`update number_marketplace set status = 'rejected' where id = ${listing_id}`;
  // The awaits in the array run from left to right, so the rejected number is listed again before
  // it is withdrawn, and the old listing_id still finds it.
  expect([await list(holder, number), await outcome(holder, "rodeve-unlist", { listing_id })]).toEqual([
    "ok",
    "ok",
  ]);
});

test("a repeated swap that costs nothing changes nothing", async () => {
  const user = await createTrader({ verified: true });
  const number = await giveNumber(user);
  // The fee is a setting that all accounts share, so setting it to 0 must never be committed. The
  // swap runs on the same transaction because another connection would not see the change.
  await inRolledBackTransaction(async (tx) => {
    await tx`update admin_config set value_num = 0 where key = 'marketplace.swap_fee_quon'`;
    const swap = () =>
      tx`select private.swap_benefit_number('free', ${user.id}, ${user.zumiNumber}, ${number}, 0)`;
    await swap();
    // By now the account no longer has the old number that this call names. It must neither throw
    // nor swap back.
    await swap();
    expect(await tx`select zumi_number from users where user_id = ${user.id}`).toEqual([
      { zumi_number: number },
    ]);
  });
});

test("a swap renumbers the account, and the old number joins the pool after its quarantine", async () => {
  const [user, buyer] = await Promise.all([
    createTrader({ quon: 30 }),
    createTrader({ quon: 500, verified: true }),
  ]);
  await signContract(user);
  await sql`select private.top_up_ai_wallet(${`test:${user.id}`}, ${user.id}, 5, null)`;
  const [number, another] = [await giveNumber(user), await giveNumber(user)];
  // The key depends only on the target, so a second call for the same number counts as a repeat,
  // while one for another number is a new request.
  const swap = (expected_fee = 10, target_zumi_number = number) =>
    outcome(user, "rodeve-swap-number", {
      old_zumi_number: user.zumiNumber,
      target_zumi_number,
      expected_fee,
      idempotency_key: `to ${target_zumi_number}`,
    });

  // The wrong fee is refused before the missing identity check is. Neither refusal uses up the
  // key, since the same key succeeds below.
  expect([await swap(60), await swap()]).toEqual(["price_changed", "KYC_REQUIRED"]);
  await sql`update users set kyc_status = 'approved' where user_id = ${user.id}`;
  // 30 Quon less 5 moved to the AI wallet and one fee of 10 leaves 15. A second charge would leave
  // 5.
  expect([await swap(), await swap(), await balanceOf(user)]).toEqual(["ok", "ok", 15]);
  // Another device still shows the first number as the one that would be given up.
  expect(await swap(10, another)).toBe("benefit_number_changed");
  // The new number has to reach all three tables. These are inner joins, so a missing profile or
  // AI wallet would give no row at all.
  expect(
    await sql`
      select benefit_zumi_number, profile.zumi_number, ai_id
      from users join user_profiles profile using (user_id) join ai_execution_wallets using (user_id)
      where users.zumi_number = ${number}`,
  ).toEqual([{ benefit_zumi_number: number, zumi_number: number, ai_id: `${number}*` }]);

  // The test's user object still carries the sign-up number, which is now the one given up.
  const old = await marketRow(user.zumiNumber);
  expect(await outcome(buyer, "rodeve-buy", { listing_id: old.id, pay_method: "Quon" })).toBe("QUARANTINED");
  // Ends the quarantine at once, but the number joins the pool only when the job runs.
  await sql`update number_marketplace set quarantine_until = now() where id = ${old.id}`;
  await runJob("end-number-quarantines");
  expect(await marketRow(user.zumiNumber)).toMatchObject({ status: "IN_POOL", seller_id: "PLATFORM" });
});

test("an unpaid fee freezes the number, and renewing frees it for 5 Quon, once", async () => {
  const user = await createTrader({ quon: 20 });
  const { number } = await createListing(user, 10);
  await billHoldingFee(number);
  // Backdates the fee, lets the job act on it, and returns the user's fee statuses followed by the
  // status of the number.
  async function afterDaysLate(days: number) {
    await sql`
      update number_holding_fees set due_at = now() - make_interval(days => ${days}) where zumi_number = ${number}`;
    await runJob("collect-holding-fees");
    const fees = await sql`select status from number_holding_fees where user_id = ${user.id}`;
    return [...fees.map(({ status }) => status), (await marketRow(number)).status];
  }
  const renew = () => outcome(user, "rodeve-renew-holding-fee", { zumi_number: number });

  expect(await afterDaysLate(1)).toEqual(["overdue", "LISTED"]);
  // One day late only marks the fee and leaves the listing up; 31 days late freezes both.
  expect(await afterDaysLate(31)).toEqual(["frozen", "FROZEN"]);
  expect(await list(user, number)).toBe("number_frozen");

  // Either call may win, hence the sorting. The loser finds nothing left to pay.
  expect((await Promise.all([renew(), renew()])).toSorted()).toEqual(["no_fee_due", "ok"]);
  // Backdating a paid fee does not freeze the number again. It comes back as OWNED, so its earlier
  // listing is not restored.
  expect(await afterDaysLate(31)).toEqual(["paid", "OWNED"]);
  // 20 less a single payment of 5.
  expect(await balanceOf(user)).toBe(15);
});

test("a number is first billed on the 1 January after its purchase, and a late payment covers the current year", async () => {
  const user = await createTrader({ quon: 20 });
  const [fresh, old] = [await giveNumber(user), await giveNumber(user)];
  await billHoldingFee(old);
  await runJob("collect-holding-fees");
  const year = new Date().getUTCFullYear();
  const bills = () =>
    sql`select zumi_number, billing_year from number_holding_fees where user_id = ${user.id}`;
  // The fresh number was acquired this year, so the job leaves it without a bill.
  expect(await bills()).toEqual([{ zumi_number: old, billing_year: year }]);

  // Turns the bill into last year's. Paying it must still cover the number to the end of this
  // year, not of the year billed.
  await sql`update number_holding_fees set billing_year = ${year - 1} where zumi_number = ${old}`;
  const { body } = await callFunction(user.client, "rodeve-renew-holding-fee", {
    zumi_number: old,
    idempotency_key: "once",
  });
  expect(body).toEqual({ paid_until: `${year}-12-31` });
  expect(await outcome(user, "rodeve-renew-holding-fee", { zumi_number: fresh })).toBe("no_fee_due");
});

test("a fee that is being paid as the bills go out stays paid, and holds up no other", async () => {
  const user = await createTrader();
  const number = await giveNumber(user);
  await billHoldingFee(number);
  // Holds the payment uncommitted while the job starts, so that the two really overlap.
  const job = await sql.begin(async (tx) => {
    await tx`select from number_marketplace where zumi_number = ${number} for update`;
    await tx`update number_holding_fees set status = 'paid', paid_at = now() where zumi_number = ${number}`;
    const run = runJob("collect-holding-fees");
    // Commits only once something waits for this transaction's locks. Without this the job might
    // start after the commit and the test would prove nothing.
    await expect.poll(() => locksHeldUpBy(tx)).not.toHaveLength(0);
    // The promise is wrapped in an object because an async function waits for a promise that it
    // returns. The commit would then wait for the job, and the job for the commit.
    return { run };
  });
  await job.run;
  expect(await sql`select status from number_holding_fees where zumi_number = ${number}`).toEqual([
    { status: "paid" },
  ]);
});

test("a loan pays once, up to half of what was paid, and only against the caller's further number", async () => {
  const [user, stranger] = await Promise.all([createTrader(), createTrader()]);
  const number = await giveNumber(user);
  const { body: terms } = await callFunction(user.client, "loan-manage", {
    action: "quote",
    zumi_number: number,
  });
  const borrow = (who: TestUser, zumi_number: string, loan_amount_usd = terms.max_loan_usd) =>
    outcome(who, "loan-manage", { action: "apply", zumi_number, loan_amount_usd });

  expect(terms).toMatchObject({ apr: 12, valuation_usd: 100, max_loan_usd: 50 });
  // Half of the $100 valuation is $50, so $50.01 is one cent too much.
  expect(await borrow(user, number, terms.max_loan_usd + 0.01)).toBe("loan_too_large");
  expect(await borrow(stranger, number)).toBe("not_holder");
  expect(await borrow(user, user.zumiNumber, 1)).toBe("benefit_number");
  expect((await Promise.all([borrow(user, number), borrow(user, number)])).toSorted()).toEqual([
    "number_is_collateral",
    "ok",
  ]);
  // Two loans would have made this 100.
  expect((await usdOf(user)).balance).toBe(terms.max_loan_usd);
  const pledged = await stranger.client.from("number_marketplace").select().eq("zumi_number", number);
  // A pledged number is left out of what others can read, which gives an empty list and no error.
  expect(pledged.data).toEqual([]);
  expect(await list(user, number)).toBe("number_is_collateral");

  const keyed = { action: "apply", zumi_number: await giveNumber(user), idempotency_key: "once" };
  const answers = [];
  // One after another, because the repeat and the changed amount must meet a key that is already
  // used. The same amount gets the first answer again; 2 under that key is refused.
  for (const loan_amount_usd of [1, 1, 2])
    answers.push(await outcome(user, "loan-manage", { ...keyed, loan_amount_usd }));
  expect(answers).toEqual(["ok", "ok", "idempotency_key_reused"]);
});

test("a repeated heir or sub-grant replaces the earlier one, and only its parties read it", async () => {
  const [user, first, second] = await Promise.all([createTrader(), createTrader(), createTrader()]);
  const zumi_number = user.zumiNumber;
  const nameHeir = (heir_zumi_number: string) =>
    outcome(user, "inheritance-manage", {
      action: "setup",
      zumi_number,
      heirs: [{ heir_zumi_number, share_pct: 100 }],
      trigger_mode: "manual",
    });
  const lend = (scopes: string[]) =>
    outcome(user, "subgrant-manage", {
      action: "create",
      zumi_number,
      grantee_zumi_number: first.zumiNumber,
      scopes,
      duration_days: 7,
    });

  expect([await nameHeir("12345"), await nameHeir(zumi_number)]).toEqual([
    "user_not_found",
    "not_another_user",
  ]);
  await nameHeir(first.zumiNumber);
  await nameHeir(second.zumiNumber);
  await lend(["call"]);
  await lend(["message"]);

  const seenBy = async ({ client }: TestUser) => [
    (await client.from("number_heirs").select("heir_id")).data,
    (await client.from("number_subgrants").select("scopes")).data,
  ];
  // The first heir was replaced and so reads no heir row, and sees only the later of the two
  // grants.
  expect(await seenBy(first)).toEqual([[], [{ scopes: ["message"] }]]);
  expect(await seenBy(second)).toEqual([[{ heir_id: second.id }], []]);
});

test("a purchase request reaches the holder once at each price, for a number that they can sell, and an asker has ten a day", async () => {
  const [asker, holder] = await Promise.all([createTrader(), createTrader()]);
  // Later properties win, so a caller can override the price of 500.
  const ask = (zumi_number: string, more: object = {}) =>
    outcome(asker, "number-purchase-request", {
      ...{ action: "create", zumi_number, proposed_price_usd: 500 },
      ...more,
    });
  const [spare, pledged] = [await giveNumber(holder), await giveNumber(holder)];
  // Even a loan of $1 makes the number collateral, which its holder cannot sell.
  await outcome(holder, "loan-manage", { action: "apply", zumi_number: pledged, loan_amount_usd: 1 });

  expect([await ask(holder.zumiNumber), await ask(pledged)]).toEqual([
    "holder_cannot_sell",
    "holder_cannot_sell",
  ]);
  // The second request has the same price, so it is refused although it lacks the message.
  expect([await ask(spare, { message: "It is my birthday." }), await ask(spare)]).toEqual([
    "ok",
    "request_already_open",
  ]);
  // Sorting by type puts "ai" before "text". Exactly two rows also shows that the refused requests
  // sent nothing.
  const { data } = await holder.client
    .from("chat_messages")
    .select("sender_id, content_type, content")
    .order("content_type");
  expect(data).toEqual([
    {
      sender_id: holder.id,
      content_type: "ai",
      content: expect.stringContaining(`Zumi:${asker.zumiNumber} offers $500`),
    },
    { sender_id: asker.id, content_type: "text", content: "It is my birthday." },
  ]);

  // A different price counts as a new request, even while the first is open.
  expect(await ask(spare, { proposed_price_usd: 50 })).toBe("ok");

  // Two requests have succeeded so far, so nine more make eleven and exactly one is over the limit
  // of ten. The three refused earlier do not count, or more would fail here.
  const numbers = await Promise.all(Array.from({ length: 9 }, () => giveNumber(holder)));
  expect(
    (await Promise.all(numbers.map((number) => ask(number)))).filter((result) => result !== "ok"),
  ).toEqual(["too_many_requests"]);
});
