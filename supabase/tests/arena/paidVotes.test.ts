/*
 * Buys votes by card and checks what the voter, the card and the tables hold afterwards. A
 * purchase runs in a fixed order: startLuckyPayment opens a payment, chargeCard takes its
 * client_secret, and confirm turns the charged payment into a vote by its payment_intent_id. The
 * tests break that order, repeat its steps or run them at once, and then count votes, tickets and
 * refunds. Payments that nobody confirmed are left to the settle-vote-payments job. Season changes
 * are made in a transaction that is rolled back.
 */
import { randomUUID } from "node:crypto";
import { expect, test } from "vitest";
import { backend, runJob, sql } from "../../../local-backend/testing/backend.ts";
import {
  chargeCard,
  createContestant,
  createSideContest,
  LUCKY_PRICE,
  startLuckyPayment,
  voteRow,
} from "../../../local-backend/testing/features/arena.ts";
import { pressOnCheckout } from "../../../local-backend/testing/features/checkout.ts";
import { isWalletFrozen } from "../../../local-backend/testing/features/money.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { withSeason } from "./season.ts";

/**
 * A contest and voter of its own for each call, so that the votes a test counts are its own. The
 * contest comes first because the contestant needs its id.
 */
async function arrange() {
  const contestId = await createSideContest();
  const [voter, contestant] = await Promise.all([createUser(), createContestant({ contestId })]);
  return { voter, contestant };
}

/**
 * Gives the body of a success and of a refusal alike, so a test reads either the ticket or
 * error.code. The caller is whoever's client is used, which lets a stranger present another
 * voter's payment.
 */
const confirm = async (user: TestUser, { payment_intent_id }: { payment_intent_id: string }) =>
  (await callFunction(user.client, "confirm-vote-payment", { payment_intent_id })).body;

/**
 * The cast to float makes the driver return a number, which can be compared with LUCKY_PRICE.
 */
const votesOf = (voter: TestUser) => sql`select amount_paid::float from votes where voter_id = ${voter.id}`;

test("a charge buys one vote and one ticket, for its own voter alone", async () => {
  const [{ voter, contestant }, stranger] = await Promise.all([arrange(), createUser()]);
  const payment = (await startLuckyPayment(voter, contestant)).body;
  await chargeCard(payment.client_secret);

  // The card is already charged here, so the refusal is about who asks. It must also leave the
  // payment usable, since its own voter confirms it below.
  expect((await confirm(stranger, payment)).error.code).toBe("payment_incomplete");
  // A direct insert goes around the confirmation, and having a charged payment does not help it.
  const unpaid = await voter.client.from("votes").insert(voteRow(voter, contestant, "lucky"));
  expect(unpaid.error?.message).toBe("payment_required");

  // Three confirmations at once must all answer with the same single ticket, and leave one vote
  // row between them.
  const replies = await Promise.all([1, 2, 3].map(() => confirm(voter, payment)));
  const ticket = { number: expect.any(Number), total: 1 };
  expect(replies).toEqual([1, 2, 3].map(() => ({ ticket })));
  expect([...(await votesOf(voter))]).toEqual([{ amount_paid: LUCKY_PRICE }]);
});

test("a declined card buys nothing, and its payment serves the next try", async () => {
  const { voter, contestant } = await arrange();
  const { body } = await startLuckyPayment(voter, contestant);
  await chargeCard(body.client_secret, "4000000000000002");

  expect((await confirm(voter, body)).error.code).toBe("payment_incomplete");
  // The whole first body comes back, client secret included, so the next try uses the same payment
  // and opens no second one.
  expect((await startLuckyPayment(voter, contestant)).body).toEqual(body);
});

test("a repeated key is never charged again, and no other before the first has its vote", async () => {
  const { voter, contestant } = await arrange();
  const [key, other] = [randomUUID(), randomUUID()];
  // The secret is split off because a charged payment is afterwards answered without it: what
  // remains is exactly the expected reply, and gives a card nothing to pay.
  const { client_secret, ...payment } = (await startLuckyPayment(voter, contestant, { key })).body;
  await chargeCard(client_secret);
  // Whatever the price is by then.
  const tryAgain = async (key: string) =>
    (await startLuckyPayment(voter, contestant, { key, price: 1 })).body;

  // Both keys are asked before the vote exists, so the second key is bound to the first payment
  // too. That is why it still gets this payment after the confirmation, while a fresh key is
  // priced anew and refused for its price of 1.
  expect([await tryAgain(key), await tryAgain(other)]).toEqual([payment, payment]);
  await confirm(voter, payment);
  expect([await tryAgain(key), await tryAgain(other)]).toEqual([payment, payment]);
  expect((await tryAgain(randomUUID())).error.code).toBe("price_changed");
  expect(await votesOf(voter)).toHaveLength(1);
});

test("a vote that is begun at once on two devices, and repeated, is charged once; a later one is another", async () => {
  const { voter, contestant } = await arrange();
  const [phone, laptop] = [randomUUID(), randomUUID()];
  const start = async (key: string) => (await startLuckyPayment(voter, contestant, { key })).body;
  const replies = await Promise.all([phone, laptop, phone, laptop].map(start));
  const payment = await start(phone);
  // The fifth start, made after the parallel ones, is the reference: all four must have been given
  // that same payment.
  expect(replies).toEqual(Array(4).fill(payment));

  await chargeCard(payment.client_secret);
  await Promise.all([1, 2].map(() => confirm(voter, payment)));
  expect(await votesOf(voter)).toHaveLength(1);
  expect((await start(randomUUID())).payment_intent_id).not.toBe(payment.payment_intent_id);
});

test("a vote that its voter no longer waits for is cast if the card was charged, and else never will be", async () => {
  const [paid, open] = await Promise.all([arrange(), arrange()]);
  // Starts a payment, charges it or not, gives it up, asks again under the same key and then
  // charges the card late. It returns the answer to that second request: the payment if it was
  // charged in time, or else a refusal.
  async function leaveAndAsk({ voter, contestant }: typeof paid, isCharged: boolean) {
    const key = randomUUID();
    const { client_secret } = (await startLuckyPayment(voter, contestant, { key })).body;
    if (isCharged) await chargeCard(client_secret);
    // The answer is "dropped" in both cases, so it does not tell whether the card was charged.
    expect((await voter.client.rpc("settle_deed", { p_key: key })).data).toBe("dropped");
    const { body } = await startLuckyPayment(voter, contestant, { key });
    // As the bank's late consent would.
    await chargeCard(client_secret);
    return body;
  }
  await confirm(paid.voter, await leaveAndAsk(paid, true));
  expect(await votesOf(paid.voter)).toHaveLength(1);
  expect((await leaveAndAsk(open, false)).error.code).toBe("deed_given_up");
  // Giving up binds only the old key: a new start for the same contestant gets a secret that can
  // be paid.
  const { body } = await startLuckyPayment(open.voter, open.contestant);
  expect(body.client_secret).toEqual(expect.any(String));
});

test("a charge for a contestant who has left is given back at once", async () => {
  const { voter, contestant } = await arrange();
  const payment = (await startLuckyPayment(voter, contestant)).body;
  await chargeCard(payment.client_secret);
  await sql`delete from contestants where id = ${contestant.id}`;
  // The second round shows that a repeated confirmation gets the same answer as the first.
  for (const _ of ["once", "again"]) {
    expect((await confirm(voter, payment)).error.code).toBe("vote_refunded");
  }
  expect([
    ...(await sql`select refunded from stand_ins.card_payments where id = ${payment.payment_intent_id}`),
  ]).toEqual([{ refunded: true }]);
  expect(await isWalletFrozen(voter)).toBe(false);
});

test("a charge that an operator has returned before its vote was cast buys none, and freezes nobody", async () => {
  const { voter, contestant } = await arrange();
  const payment = (await startLuckyPayment(voter, contestant)).body;
  await chargeCard(payment.client_secret);
  // The reversal is recorded before any confirmation, for the full price. The order matters: a
  // dispute after the vote was cast freezes the wallet, as the next test shows.
  await sql`
    insert into private.payment_reversals (id, payment_id, refunded)
    values (${randomUUID()}, ${payment.payment_intent_id}, ${LUCKY_PRICE})`;
  expect((await confirm(voter, payment)).error.code).toBe("vote_refunded");
  expect(await votesOf(voter)).toHaveLength(0);
  expect(await isWalletFrozen(voter)).toBe(false);
});

test("a voter who disputes the charge of a vote has their wallet frozen, and buys no more votes", async () => {
  const { voter, contestant } = await arrange();
  const payment = (await startLuckyPayment(voter, contestant)).body;
  await chargeCard(payment.client_secret);
  await confirm(voter, payment);
  await pressOnCheckout(`${backend.url}/outbox/checkout/${payment.payment_intent_id}`, "dispute");
  expect(await isWalletFrozen(voter)).toBe(true);
  expect((await startLuckyPayment(voter, contestant)).body.error.code).toBe("wallet_frozen");
});

test("what a voter left unfinished is settled: a charge gets its vote or its money back", async () => {
  // One contestant will be deleted and the other stays. Between them the voters leave six
  // payments: confirmed, charged but unconfirmed, or never charged.
  const [leaving, staying, charged, slow] = await Promise.all([
    arrange(),
    arrange(),
    createUser(),
    createUser(),
  ]);
  const startPayment = async (user: TestUser, { contestant }: typeof staying) =>
    (await startLuckyPayment(user, contestant)).body;

  const used = await startPayment(leaving.voter, leaving);
  await chargeCard(used.client_secret);
  await confirm(leaving.voter, used);
  // The tab closed before it could confirm the charge.
  const unconfirmed = await startPayment(charged, leaving);
  const unvoted = await startPayment(charged, staying);
  for (const { client_secret } of [unconfirmed, unvoted]) await chargeCard(client_secret);
  const open = await startPayment(slow, leaving);
  const waiting = await startPayment(slow, staying);
  const forgotten = await startPayment(staying.voter, staying);

  const ids = [used, unconfirmed, unvoted, open, waiting, forgotten].map((body) => body.payment_intent_id);
  // Only the forgotten payment is made two hours old, the others half an hour. Of the two
  // uncharged payments for the staying contestant, the job cancels the older and leaves the
  // younger open.
  await sql`
    update private.vote_payments
    set created_at = now() - case id when ${forgotten.payment_intent_id} then interval '2 hours' else '30 minutes' end
    where id = any (${ids})`;
  await sql`delete from contestants where id = ${leaving.contestant.id}`;
  // A second run must change nothing that the first one settled.
  for (const _ of ["once", "again"]) await runJob("settle-vote-payments");
  // A late charge on a payment that the job has cancelled must keep no money.
  await chargeCard(open.client_secret);

  // Sets the program's own record beside the card side's. The sorting by array_position keeps the
  // rows in the order of ids, so they match the list below.
  const payments = await sql`
    select ours.status, theirs.status = 'succeeded' and not refunded as money_kept,
      (select count(*)::integer from lottery_entries where payment_intent_id = ours.id) as tickets
    from private.vote_payments ours join stand_ins.card_payments theirs using (id)
    where id = any (${ids}) order by array_position(${ids}::text[], id)`.values();
  // In order: used keeps its vote's ticket though the contestant is gone, unconfirmed is refunded
  // for the same reason, unvoted gets its ticket from the job, open is cancelled, waiting may
  // still be paid, and forgotten is cancelled.
  expect([...payments]).toEqual([
    ["succeeded", true, 1],
    ["refunded", false, 0],
    ["succeeded", true, 1],
    ["cancelled", false, 0],
    ["open", false, 0],
    ["cancelled", false, 0],
  ]);
});

test("what was charged before the end of the voting counts, and what was not is offered to no card", async () => {
  const [{ voter, contestant }, other] = await Promise.all([arrange(), createUser()]);
  const [charged, open] = [
    (await startLuckyPayment(voter, contestant)).body,
    (await startLuckyPayment(other, contestant, { key: "once" })).body,
  ];
  await chargeCard(charged.client_secret);
  expect(open.client_secret).toBeDefined();

  await sql`update contests set status = 'ended' where id = ${contestant.contest_id}`;
  // The same key was given a secret before the end, and now gets a refusal instead.
  expect((await startLuckyPayment(other, contestant, { key: "once" })).body.error.code).toBe("contest_ended");
  await runJob("settle-vote-payments");
  await chargeCard(open.client_secret);
  await confirm(voter, charged);
  await confirm(other, open);
  // One vote for the voter charged in time, none for the one whose card was charged after the end.
  expect([await votesOf(voter), await votesOf(other)]).toMatchObject([[{}], []]);
});

test.each([
  [{ contest_status: "ended" }, "contest_ended"],
  [{ vote_currency: "GBP" }, "price_changed"],
  [{ price_lucky_vote: 0 }, "not_on_sale"],
  [{ lucky_draw_enabled: false }, "not_on_sale"],
  [{ unlimited_free_voting: true }, "not_on_sale"],
  [{ is_active: false }, "not_on_sale"],
])("a season with %o takes no new payment", async (changes, refusal) => {
  const { id } = await createContestant({ contestId: await createSideContest() });
  // The pricing function is called in the transaction itself, because the changed season is not
  // committed and no other connection would see it.
  await withSeason(changes, (tx) =>
    expect(tx`select private.price_vote(${id}, 'lucky', ${LUCKY_PRICE}, 'USD')`).rejects.toThrow(refusal),
  );
});
