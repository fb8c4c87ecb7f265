import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, jobFunction, userFunction } from "../_shared/serverFunction.ts";

/** The provider's word on a payment, noted in our own record. */
async function askProvider({ sql, port }: Context, id: string) {
  const payment = await port("cardPayment").read(id);
  await sql`update private.vote_payments set status = ${payment.status} where id = ${id} and status = 'open'`;
  return payment;
}

/**
 * Gives the payment with which the voter goes on. One that was charged and still lacks its vote or ticket comes
 * back as `already_paid`, and an open one is used again, so a second try never charges twice.
 */
export const createVotePayment = userFunction({
  name: "create-vote-payment",
  input: z.object({
    candidate_id: z.guid(),
    vote_type: z.enum(["normal", "lucky"]),
    expected_price: z.number().positive(),
  }),
  rateLimit: { calls: 60, seconds: 600 },
  async handle(call) {
    const { sql, port, user } = call;
    const { candidate_id, vote_type, expected_price } = call.input;
    if (user.is_anonymous) throw new Refusal("UNAUTHORIZED", "Please log in before voting");

    const unfinished = await sql<{ id: string; amount: number; currency: string }[]>`
      select id, amount::float, currency from private.unfinished_vote_payments
      where voter_id = ${user.id} and contestant_id = ${candidate_id} and vote_type = ${vote_type}
      order by created_at`;
    const earlier = await Promise.all(
      unfinished.map(async (row) => ({ ...row, ...(await askProvider(call, row.id)) })),
    );
    const paid = earlier.find(({ status }) => status === "succeeded");
    if (paid) return { payment_intent_id: paid.id, already_paid: true };

    const [price] = await sql<[{ amount: number; currency: string }]>`
      select amount::float, currency from private.price_vote(${candidate_id}, ${vote_type}, ${expected_price})`;
    const open = earlier.find(
      ({ status, amount, currency }) =>
        status === "open" && amount === price.amount && currency === price.currency,
    );
    if (open) return { payment_intent_id: open.id, client_secret: open.clientSecret };

    const { id, clientSecret } = await port("cardPayment").create({
      ...price,
      description: `Zumi Arena ${vote_type} vote`,
    });
    await sql`
      insert into private.vote_payments
      ${sql({ ...price, id, voter_id: user.id, contestant_id: candidate_id, vote_type })}`;
    return { payment_intent_id: id, client_secret: clientSecret };
  },
});

/** Believes only the provider that the card was charged, and says what of the vote is stored already. */
export const confirmVotePayment = userFunction({
  name: "confirm-vote-payment",
  input: z.object({ payment_intent_id: z.string().max(200) }),
  rateLimit: { calls: 120, seconds: 600 },
  async handle(call) {
    const id = call.input.payment_intent_id;
    const [progress] = await call.sql`
      select payment.vote_id is not null as has_vote, entry.ticket_number
      from private.vote_payments payment left join lottery_entries entry on entry.payment_intent_id = payment.id
      where payment.id = ${id} and payment.voter_id = ${call.user.id}`;
    if (!progress || (await askProvider(call, id)).status !== "succeeded") {
      throw new Refusal("payment_incomplete", "Payment was not completed");
    }
    return progress;
  },
});

/** Stores the vote of a charged payment, and a lucky one's ticket, as far as they are missing. */
async function finishVote({ sql }: Context, id: string) {
  await sql`
    insert into votes (voter_id, contest_id, contestant_id, vote_type)
    select voter_id, contest_id, contestant_id, vote_type
    from private.unfinished_vote_payments payment join contestants on contestants.id = contestant_id
    where payment.id = ${id} and vote_id is null`;
  await sql`
    insert into lottery_entries (user_id, payment_intent_id)
    select voter_id, id from private.unfinished_vote_payments where id = ${id} and vote_id is not null`;
}

/**
 * Settles what a voter who left cannot: a charged payment gets its vote, or its money back if the contestant was
 * deleted. One that nobody paid is closed, so that no card is charged for it later.
 */
export const settleVotePayments = jobFunction({
  name: "settle-vote-payments",
  async run(call) {
    const { sql, port } = call;
    const provider = port("cardPayment");
    // At random, so that a payment that cannot be settled does not keep the others waiting for good.
    const left = await sql<{ id: string; buys_nothing: boolean; is_abandoned: boolean }[]>`
      select id, created_at < now() - interval '1 hour' as is_abandoned,
        vote_id is null and not exists (select from contestants where id = contestant_id) as buys_nothing
      from private.unfinished_vote_payments
      where created_at between now() - interval '1 month' and now() - interval '15 minutes'
      order by random() limit 100`;

    for (const { id, buys_nothing, is_abandoned } of left) {
      const { status } = await askProvider(call, id);
      if (status === "succeeded" && !buys_nothing) await finishVote(call, id);
      if (status === "succeeded" && buys_nothing) {
        await provider.refund(id);
        await sql`update private.vote_payments set status = 'refunded' where id = ${id}`;
      }
      if (status === "open" && (buys_nothing || is_abandoned)) {
        await provider.cancel(id);
        await sql`update private.vote_payments set status = 'cancelled' where id = ${id}`;
      }
    }
  },
});
