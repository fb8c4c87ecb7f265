import { expect, test } from "vitest";
import { runJob, sql } from "../../../local-backend/testing/backend.ts";
import {
  chargeCard,
  createContestant,
  createSideContest,
  LUCKY_PRICE,
  payForLuckyVote,
  startLuckyPayment,
  type TestContestant,
  voteRow,
} from "../../../local-backend/testing/features/arena.ts";
import { callFunction } from "../../../local-backend/testing/functions.ts";
import { createUser, type TestUser } from "../../../local-backend/testing/users.ts";
import { withSeason } from "./season.ts";

async function arrange() {
  const contestId = await createSideContest();
  const [voter, contestant] = await Promise.all([createUser(), createContestant({ contestId })]);
  const insertVote = (user = voter, row = voteRow(user, contestant, "lucky")) =>
    user.client
      .from("votes")
      .insert({ ...row, amount_paid: 1 })
      .select("amount_paid");
  return { voter, contestant, insertVote };
}

const claimTicket = (user: TestUser, payment_intent_id: string) =>
  user.client.from("lottery_entries").insert({ user_id: user.id, payment_intent_id }).select().single();

test("a payment buys one vote and one ticket, of its own voter, contestant and type", async () => {
  const { voter, contestant, insertVote } = await arrange();
  const [stranger, rival] = await Promise.all([
    createUser(),
    createContestant({ contestId: contestant.contest_id }),
  ]);
  const paymentId = await payForLuckyVote(voter, contestant);

  for (const { error } of await Promise.all([
    insertVote(stranger),
    insertVote(voter, voteRow(voter, rival, "lucky")),
    insertVote(voter, voteRow(voter, contestant, "normal")),
    claimTicket(voter, paymentId),
  ])) {
    expect(error?.message).toBe("payment_required");
  }

  const votes = await Promise.all([insertVote(), insertVote(), insertVote()]);
  expect(votes.flatMap(({ data }) => data ?? [])).toEqual([{ amount_paid: LUCKY_PRICE }]);

  expect((await claimTicket(stranger, paymentId)).error?.message).toBe("payment_required");
  const tickets = await Promise.all([claimTicket(voter, paymentId), claimTicket(voter, paymentId)]);
  expect(tickets.flatMap(({ data }) => data ?? [])).toMatchObject([
    { candidate_id: contestant.id, ticket_number: expect.any(Number) },
  ]);
});

test("a declined card buys nothing, and its payment serves the next try", async () => {
  const { voter, contestant, insertVote } = await arrange();
  const { body } = await startLuckyPayment(voter, contestant);
  await chargeCard(body.client_secret, "4000000000000002");

  const confirmed = await callFunction(voter.client, "confirm-vote-payment", body);
  expect(confirmed.body.error.code).toBe("payment_incomplete");
  expect((await insertVote()).error?.message).toBe("payment_required");
  expect((await startLuckyPayment(voter, contestant)).body).toEqual(body);
});

test("a charge is handed back until its vote and ticket are stored, whatever the price is by then", async () => {
  const { voter, contestant, insertVote } = await arrange();
  const { client_secret, payment_intent_id } = (await startLuckyPayment(voter, contestant)).body;
  await chargeCard(client_secret);
  const tryAgain = async () => (await startLuckyPayment(voter, contestant, 1)).body;

  expect(await tryAgain()).toEqual({ payment_intent_id, already_paid: true });
  await insertVote();
  expect(await tryAgain()).toEqual({ payment_intent_id, already_paid: true });
  await claimTicket(voter, payment_intent_id);
  expect((await tryAgain()).error.code).toBe("price_changed");
});

test("what a voter left unfinished is settled: a charge gets its vote or its money back", async () => {
  const [{ voter, contestant, insertVote }, charged, slow, staying] = await Promise.all([
    arrange(),
    createUser(),
    createUser(),
    arrange(),
  ]);
  const startPayment = async (user: TestUser, chosen: TestContestant) =>
    (await startLuckyPayment(user, chosen)).body;

  const used = await payForLuckyVote(voter, contestant);
  await insertVote();
  // The tab closed before it could confirm the charge.
  const unconfirmed = await startPayment(charged, contestant);
  const unvoted = await startPayment(charged, staying.contestant);
  for (const { client_secret } of [unconfirmed, unvoted]) await chargeCard(client_secret);
  const open = await startPayment(slow, contestant);
  const waiting = await startPayment(slow, staying.contestant);
  const forgotten = await startPayment(staying.voter, staying.contestant);

  const ids = [
    used,
    ...[unconfirmed, unvoted, open, waiting, forgotten].map((body) => body.payment_intent_id),
  ];
  await sql`
    update private.vote_payments
    set created_at = now() - case id when ${forgotten.payment_intent_id} then interval '2 hours' else '30 minutes' end
    where id = any (${ids})`;
  await sql`delete from contestants where id = ${contestant.id}`;
  for (const _ of ["once", "again"]) await runJob("settle-vote-payments");
  await chargeCard(open.client_secret);

  const payments = await sql`
    select ours.status, theirs.status = 'succeeded' and not refunded as money_kept,
      (select count(*)::integer from lottery_entries where payment_intent_id = ours.id) as tickets
    from private.vote_payments ours join stand_ins.card_payments theirs using (id)
    where id = any (${ids}) order by array_position(${ids}::text[], id)`.values();
  expect([...payments]).toEqual([
    ["succeeded", true, 1],
    ["refunded", false, 0],
    ["succeeded", true, 1],
    ["cancelled", false, 0],
    ["open", false, 0],
    ["cancelled", false, 0],
  ]);
});

test.each([
  [{ contest_status: "ended" }, "contest_ended"],
  [{ price_lucky_vote: 0 }, "not_on_sale"],
  [{ unlimited_free_voting: true }, "not_on_sale"],
  [{ is_active: false }, "not_on_sale"],
])("a season with %o takes no new payment", async (changes, refusal) => {
  const { id } = await createContestant({ contestId: await createSideContest() });
  await withSeason(changes, (tx) =>
    expect(tx`select private.price_vote(${id}, 'lucky', ${LUCKY_PRICE})`).rejects.toThrow(refusal),
  );
});
