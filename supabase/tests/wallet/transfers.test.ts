/*
 * Checks how QUON moves between users along two roads: the direct transfer_quon_atomic call, and a
 * prepared code that is then confirmed, which also sends red packets. The small helpers wrap these
 * calls and hand refusals back as data, so tests compare error codes instead of catching
 * exceptions. Several tests fire the same request twice at once to show that money moves once.
 * After the last test the books are checked over everything the tests left behind.
 */
import { randomUUID } from "node:crypto";
import { afterAll, expect, test } from "vitest";
import { runJob, sql, visitorClient } from "../../../local-backend/testing/backend.ts";
import { introduce } from "../../../local-backend/testing/features/chats.ts";
import {
  assertBooksBalance,
  balanceOf,
  createUserWithQuon,
  expireRedPacket,
  freezeWallet,
  historyOf,
} from "../../../local-backend/testing/features/money.ts";
import { watchTable } from "../../../local-backend/testing/feed.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";

/**
 * A fresh key for each call makes each a new transfer; pass the key to repeat one. The last
 * parameter changes only who is signed in, not the sender named in the request, which is how a
 * test acts as an impostor. A refusal resolves with error set, so a caller that ignores the reply
 * won't notice it.
 */
const transfer = (
  from: TestUser,
  to: { id: string },
  amount: number,
  key: string = randomUUID(),
  as = from.client,
) =>
  as.rpc("transfer_quon_atomic", {
    p_from_user_id: from.id,
    p_to_user_id: to.id,
    p_amount: amount,
    p_idempotency_key: key,
  });

const call = async ({ client }: TestUser, name: string, body: object) => {
  const reply = await callFunction(client, name, body);
  // A refusal also arrives with status 200, as ok: false and an error code in the body; any other
  // status fails the test here.
  expect(reply.status).toBe(200);
  return reply.body;
};

const prepare = (from: TestUser, to: { zumiNumber: string }, amount: number, kind = "transfer") =>
  call(from, "myai-action-prepare", {
    intent_key: `wallet.${kind}.send`,
    params: { to_zumi_number: to.zumiNumber, amount, message: "Enjoy" },
  });
const confirm = (user: TestUser, token: string) => call(user, "myai-action-confirm", { token });
const claim = (user: TestUser, transfer_id: string) => call(user, "wallet-claim-redpacket", { transfer_id });

async function sendRedPacket(from: TestUser, to: TestUser, amount: number): Promise<string> {
  // Meant for packets that must succeed: a refused step leaves no result to read transfer_id from,
  // and the helper throws.
  return (await confirm(from, (await prepare(from, to, amount, "redpacket")).token)).result.transfer_id;
}

afterAll(assertBooksBalance);

test("small change buys no flood of notes", async () => {
  const [a, b] = await Promise.all([createUserWithQuon(100), createUser()]);
  await introduce(a, b);
  const replies = await Promise.all(Array.from({ length: 62 }, () => transfer(a, b, 0.01)));
  // Replies without an error add nothing to the list, so exactly 2 of the 62 were refused, and 60
  // × 0.01 makes the 0.6 below.
  expect(replies.flatMap(({ error }) => error?.message ?? [])).toEqual(["RATE_LIMITED", "RATE_LIMITED"]);
  expect(await balanceOf(b)).toBe(0.6);
});

test("both roads pay the recipient, whose open wallet follows", async () => {
  const [a, b] = await Promise.all([createUserWithQuon(100), createUser()]);
  await introduce(a, b);
  // Both watches start before any money moves, so neither change is missed, and they close by
  // themselves when the test ends.
  await using wallet = await watchTable(b.client, "user_wallets");
  await using ledger = await watchTable(b.client, "quon_wallet_ledger");

  await transfer(a, b, 12.5);
  const { token } = await prepare(a, b, 0.01);
  expect(token).toMatch(/^[A-Z2-9]{6}$/);
  const { result } = await confirm(a, token);

  expect(await wallet.received(2)).toMatchObject([
    { new: { quon_balance: 12.5 } },
    { new: { quon_balance: 12.51 } },
  ]);
  // The two roads write different entry types, and the message given to prepare comes back as the
  // note of the second.
  expect(await ledger.received(2)).toMatchObject([
    { new: { type: "transfer_in", counterparty_from_user_id: a.id, counterparty_to_user_id: b.id } },
    { new: { type: "receive_transfer", note: "Enjoy", ref_id: result.transfer_id } },
  ]);
  expect(await historyOf(a)).toEqual(["send_transfer -0.01", "transfer_out -12.5", "quon_purchase +100"]);
});

test("a refused transfer says why on either road and changes nothing", async () => {
  const [a, b] = await Promise.all([createUserWithQuon(500), createUser({ language: "zh" })]);
  await introduce(a, b);
  const nobody = { id: randomUUID(), zumiNumber: "99999999999" };

  // The balance is 500, so 1001 breaks two rules at once and the single limit is the one reported.
  // 500.01 stays under that limit and fails on the balance alone.
  for (const [to, amount, code] of [
    [b, 1001, "amount_exceeds_single_limit"],
    [b, 500.01, "insufficient_balance"],
    [b, 0.009, "amount_too_small"],
    [b, -5, "amount_too_small"],
    [b, 1.00001, "invalid_amount"],
    [a, 1, "self_transfer_forbidden"],
    [nobody, 1, "recipient_not_found"],
  ] as const) {
    expect((await transfer(a, to, amount)).error?.message).toBe(code);
    // The code road refuses already at prepare, with the same error as the direct one.
    expect(await prepare(a, to, amount)).toMatchObject({ ok: false, error: code });
  }
  expect(await prepare(b, a, 1)).toMatchObject({ ok: false, message: "Insufficient balance" });

  // The recipient and a visitor each name a as the sender; 42501 is Postgres's code for
  // insufficient privilege.
  for (const impostor of [b.client, visitorClient()]) {
    expect((await transfer(a, b, 1, randomUUID(), impostor)).error?.code).toBe("42501");
  }
  // Comes last, because the cases above need a wallet that is refused for their own reasons.
  await freezeWallet(a);
  expect((await transfer(a, b, 1)).error?.message).toBe("wallet_frozen");
  expect(await balanceOf(a)).toBe(500);
});

test("simultaneous transfers exceed neither the balance nor the daily limit, which all roads share", async () => {
  const [poor, rich, b] = await Promise.all([
    createUserWithQuon(100),
    createUserWithQuon(9000),
    createUser(),
  ]);
  await introduce(poor, rich, b);
  // Either transfer fits the balance of 100 but not both, so exactly one goes through and 40
  // remains.
  await Promise.all([transfer(poor, b, 60), transfer(poor, b, 60)]);
  expect(await balanceOf(poor)).toBe(40);

  await sendRedPacket(rich, b, 1000);
  // The code is obtained while only 1000 of the day's limit is used, so the refusal at the end
  // shows that confirm checks the limit again.
  const { token } = await prepare(rich, b, 1);
  await Promise.all(Array.from({ length: 8 }, () => transfer(rich, b, 1000)));
  // The red packet counts too: 1000 plus four of the eight transfers makes 5000, which leaves 4000
  // of 9000. That balance would easily cover the 1 still to be confirmed, so only the limit stops
  // it.
  expect(await balanceOf(rich)).toBe(4000);
  expect(await confirm(rich, token)).toMatchObject({ ok: false, error: "daily_limit_exceeded" });
});

test("a confirmed key serves a fresh code for the same order, and for no other", async () => {
  const [a, b] = await Promise.all([createUserWithQuon(20), createUser()]);
  // Each call prepares a new code but confirms under the same key, so the key and not the code has
  // to recognise the repeated order.
  const pay = async (amount: number) =>
    call(a, "myai-action-confirm", { token: (await prepare(a, b, amount)).token, idempotency_key: "key" });

  const first = await pay(5);
  expect(await pay(5)).toEqual(first);
  expect((await pay(7)).error).toBe("idempotency_key_reused");
  expect(await balanceOf(b)).toBe(5);
});

test("a key repeats its own sender's transfer and no other", async () => {
  const [a, b] = await Promise.all([createUserWithQuon(10), createUserWithQuon(10)]);
  await introduce(a, b);
  // The balance covers one transfer of 10. If the second were carried out afresh it would fail for
  // lack of money; instead it returns the first one's data.
  const [first, again] = await Promise.all([transfer(a, b, 10, "key"), transfer(a, b, 10, "key")]);
  expect(again).toMatchObject({ error: null, data: first.data });
  expect((await transfer(a, b, 3, "key")).error?.message).toBe("idempotency_key_reused");

  // The same key from another sender is a separate transfer: a ends with 10 - 10 + 3 = 3, b with
  // 10 + 10 - 3 = 17.
  await transfer(b, a, 3, "key");
  expect([await balanceOf(a), await balanceOf(b)]).toEqual([3, 17]);
});

test("a code works once, for its own user, until it is replaced or five minutes pass", async () => {
  const [a, b] = await Promise.all([createUserWithQuon(100), createUserWithQuon(100)]);
  const replaced = await prepare(a, b, 1);
  const { token } = await prepare(a, b, 2);

  expect(await confirm(a, replaced.token)).toMatchObject({ ok: false, error: "invalid_code" });
  // A stranger's attempt does not use up the code, since its owner still confirms it next.
  expect(await confirm(b, token)).toMatchObject({ ok: false, error: "invalid_code" });
  const replies = await Promise.all([confirm(a, token), confirm(a, token)]);
  // Which of the two wins is not fixed, so the answers are sorted, false before true.
  expect(replies.map(({ ok }) => ok).sort()).toEqual([false, true]);

  const late = await prepare(a, b, 4);
  // Moves the expiry back by the code's whole lifetime instead of waiting for it.
  await sql`update private.pending_transfers set expires_at = expires_at - interval '5 minutes' where user_id = ${a.id}`;
  expect(await confirm(a, late.token)).toMatchObject({ ok: false, error: "code_expired" });
  expect(await balanceOf(a)).toBe(98);
});

test("a red packet leaves its sender at once, and only its recipient claims it, once", async () => {
  const [a, b, c] = await Promise.all([createUserWithQuon(100), createUser(), createUser()]);
  const id = await sendRedPacket(a, b, 8.88);
  expect([await balanceOf(a), await balanceOf(b)]).toEqual([91.12, 0]);
  await using card = await watchTable(a.client, "wallet_transfers", `id=eq.${id}`);

  for (const other of [a, c]) expect(await claim(other, id)).toMatchObject({ error: "not_your_red_packet" });
  expect((await c.client.from("wallet_transfers").select()).data).toEqual([]);

  const replies = await Promise.all([claim(b, id), claim(b, id)]);
  // The second claim also reports success, but the single history entry below shows that the
  // packet was credited once.
  expect(replies.map(({ ok }) => ok)).toEqual([true, true]);
  // The change reaches the sender's feed some time after the claim returns, hence the polling.
  await expect.poll(() => card.events.at(-1)).toMatchObject({ new: { status: "claimed", claimed_by: b.id } });

  // Expiring a packet that is already claimed must not bring it back: the job runs, and the sender
  // stays at 91.12.
  await expireRedPacket(id);
  await runJob("refund-expired-red-packets");
  expect(await historyOf(b)).toEqual(["claim_redpacket +8.88"]);
  expect(await balanceOf(a)).toBe(91.12);
});

test("an unopened red packet returns once, through the job or a late claim", async () => {
  const [a, b] = await Promise.all([createUserWithQuon(100), createUser()]);
  // Sent one after another to fix their order in the history. The third, of 4, is never expired,
  // so it has to stay out of the refunds. With 1, 2 and 4, a balance tells which packets came
  // back.
  const [forgotten, late] = [
    await sendRedPacket(a, b, 1),
    await sendRedPacket(a, b, 2),
    await sendRedPacket(a, b, 4),
  ];

  await expireRedPacket(late);
  expect(await claim(b, late)).toMatchObject({ ok: false, error: "expired_refunded" });
  // 100 - 7 + 2 = 95: the late claim itself returned the packet, before this test runs the job.
  expect(await balanceOf(a)).toBe(95);

  await expireRedPacket(forgotten);
  await runJob("refund-expired-red-packets");
  // The second run finds the packet already refunded; another refund would push the -4 entry out
  // of the three newest.
  await runJob("refund-expired-red-packets");
  expect(await claim(b, forgotten)).toMatchObject({ ok: false, error: "expired_refunded" });
  expect((await historyOf(a)).slice(0, 3)).toEqual([
    "redpacket_refund +1",
    "redpacket_refund +2",
    "send_redpacket -4",
  ]);
});
