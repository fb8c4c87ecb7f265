import { z } from "zod";
import { deedKey } from "../_shared/deedKey.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, jobFunction, userFunction } from "../_shared/serverFunction.ts";

interface Payment {
  id: string;
  amount: number;
  currency: string;
  status: "open" | "succeeded" | "cancelled" | "refunded";
}

/** Our own record says how a payment ended, and the provider whether an open one was charged since. Only that has a secret. */
async function readState(
  { sql, port }: Context,
  { id, status }: Pick<Payment, "id" | "status">,
): Promise<{ status: Payment["status"]; clientSecret?: string }> {
  if (status !== "open") return { status };
  const payment = await port("cardPayment").read(id);
  if (payment.status === "open") return payment;
  await sql`update private.vote_payments set status = ${payment.status} where id = ${id} and status = 'open'`;
  return { status: payment.status };
}

async function cancelPayment({ sql, port }: Context, id: string) {
  await port("cardPayment").cancel(id);
  await sql`update private.vote_payments set status = 'cancelled' where id = ${id}`;
}

/** Gives a charged payment its vote, or else the voter their money back. Says whether there is a vote. */
async function finishPayment({ sql, port }: Context, id: string, fingerprint: string | null = null) {
  const [{ is_cast }] = await sql<[{ is_cast: boolean }]>`
    select private.cast_paid_vote(${id}, ${fingerprint}) as is_cast`;
  if (!is_cast) {
    await port("cardPayment").refund(id);
    await sql`update private.vote_payments set status = 'refunded' where id = ${id}`;
  }
  await sql`select private.look_into_reversals(${id})`;
  return is_cast;
}

/**
 * Gives the payment with which the voter goes on: for a repeated key the same one, also once it has its vote. A new key
 * first takes up what was charged but still lacks its vote, or is open, so no other try charges twice either.
 */
export const createVotePayment = userFunction({
  name: "create-vote-payment",
  input: z.object({
    candidate_id: z.guid(),
    vote_type: z.enum(["normal", "lucky"]),
    expected_price: z.number().positive(),
    expected_currency: z.string().max(3),
    idempotency_key: deedKey,
  }),
  rateLimit: { calls: 60, seconds: 600 },
  async handle(call) {
    const { sql, port, user, afterReply } = call;
    const { candidate_id, vote_type, expected_price, expected_currency, idempotency_key } = call.input;
    if (user.is_anonymous) throw new Refusal("UNAUTHORIZED", "Please log in before voting");

    const terms = `paid ${vote_type} vote for ${candidate_id}`;
    const [deed] = await sql<[{ id: string }]>`
      select id from private.begin_deed(${user.id}, ${idempotency_key}, ${terms}, 'under_way')`;
    const readDeed = () => sql<[{ is_dropped: boolean; payment: Payment | null }]>`
      select deed.status = 'dropped' as is_dropped, to_jsonb(payment) as payment
      from private.deeds deed left join private.vote_payments payment
        on payment.id = deed.reply ->> 'payment_intent_id' and payment.voter_id = deed.user_id
      where deed.id = ${deed.id}`;
    const [{ is_dropped, payment }] = await readDeed();
    if (payment) {
      const { status, clientSecret: client_secret } = await readState(call, payment);
      if (status === "open" && is_dropped) await cancelPayment(call, payment.id);
      else if (status !== "cancelled") {
        if (status === "open") await sql`select private.refuse_ended_contest(${candidate_id})`;
        return { payment_intent_id: payment.id, client_secret };
      }
    }
    if (is_dropped) {
      await sql`update private.deeds set status = 'given_up' where id = ${deed.id}`;
      throw new Refusal("deed_given_up");
    }

    async function goOnWith({ id, clientSecret }: { id: string; clientSecret?: string }) {
      const reply = { payment_intent_id: id };
      const { count } = await sql`
        update private.deeds set reply = ${sql.json(reply)}
        where id = ${deed.id} and reply ->> 'payment_intent_id' is not distinct from ${payment?.id ?? null}`;
      if (count > 0) return { ...reply, client_secret: clientSecret };

      // A slow request ends after its repeat, whose payment may be charged by now. That one stays the deed's.
      const [{ payment: first }] = await readDeed();
      if (!first) throw new Refusal("deed_under_way");
      return { payment_intent_id: first.id, client_secret: (await readState(call, first)).clientSecret };
    }
    const unfinished = await sql<Payment[]>`
      select id, status, amount::float, currency from private.vote_payments
      where voter_id = ${user.id} and contestant_id = ${candidate_id} and vote_type = ${vote_type}
        and status in ('open', 'succeeded') and vote_id is null
      order by created_at`;
    const earlier = await Promise.all(
      unfinished.map(async (row) => ({ ...row, ...(await readState(call, row)) })),
    );
    const paid = earlier.find(({ status }) => status === "succeeded");
    if (paid) return goOnWith(paid);

    // Whoever disputed the last charge could dispute this one too.
    await sql`select private.refuse_if_frozen(${user.id})`;
    const [price] = await sql<[{ amount: number; currency: string }]>`
      select amount::float, currency
      from private.price_vote(${candidate_id}, ${vote_type}, ${expected_price}, ${expected_currency})`;
    const open = earlier.find(
      ({ status, amount, currency }) =>
        status === "open" && amount === price.amount && currency === price.currency,
    );
    if (open) return goOnWith(open);

    const created = await port("cardPayment").create({
      ...price,
      description: `Zumi Arena ${vote_type} vote`,
    });
    const { count } = await sql`
      insert into private.vote_payments
      ${sql({ ...price, id: created.id, voter_id: user.id, contestant_id: candidate_id, vote_type })}
      on conflict do nothing`;
    if (count > 0) return goOnWith(created);

    // Another device has begun the same vote meanwhile. It may have been cast by now, and counts for both.
    afterReply(port("cardPayment").cancel(created.id));
    const [first] = await sql<[Payment]>`
      select id, status from private.vote_payments
      where voter_id = ${user.id} and contestant_id = ${candidate_id} and vote_type = ${vote_type}
        and amount = ${price.amount} and currency = ${price.currency}
      order by created_at desc limit 1`;
    return goOnWith({ ...first, ...(await readState(call, first)) });
  },
});

/** Believes only the provider that the card was charged, and casts the vote. */
export const confirmVotePayment = userFunction({
  name: "confirm-vote-payment",
  input: z.object({
    payment_intent_id: z.string().max(200),
    device_fingerprint: z.string().max(1000).nullable().default(null),
  }),
  rateLimit: { calls: 120, seconds: 600 },
  async handle(call) {
    const { payment_intent_id: id, device_fingerprint } = call.input;
    const [payment] = await call.sql<Payment[]>`
      select id, status from private.vote_payments where id = ${id} and voter_id = ${call.user.id}`;
    const { status } = payment ? await readState(call, payment) : { status: "cancelled" };
    if (status !== "succeeded" && status !== "refunded") {
      throw new Refusal("payment_incomplete", "Payment was not completed");
    }
    if (!(await finishPayment(call, id, device_fingerprint))) {
      throw new Refusal("vote_refunded", "The vote can no longer be cast, and the charge is given back");
    }

    const [ticket = null] = await call.sql<{ number: number; total: number }[]>`
      select ticket_number as number, (
        select count(*)::integer from lottery_entries other
        where other.user_id = entry.user_id and other.contest_id = entry.contest_id) as total
      from lottery_entries entry where payment_intent_id = ${id}`;
    return { ticket };
  },
});

/**
 * Settles what a voter who left cannot: a charged payment gets its vote, or its money back if the contestant was
 * deleted. One that nobody paid is closed, so that no card is charged for it later: after the end of the voting at once, or
 * payments that were begun in time could still turn a known result.
 */
export const settleVotePayments = jobFunction({
  name: "settle-vote-payments",
  async run(call) {
    // At random, so that payments that cannot be settled do not keep the others waiting for good.
    const left = await call.sql<(Payment & { is_abandoned: boolean })[]>`
      select id, status, has_ended or created_at < now() - interval '1 hour'
        or not exists (select from contestants where id = contestant_id) as is_abandoned
      from private.vote_payments, private.has_arena_voting_ended(contestant_id) as has_ended
      where status in ('open', 'succeeded') and vote_id is null and created_at > now() - interval '1 month'
        and (has_ended or created_at < now() - interval '15 minutes')
      order by random() limit 100`;

    for (const payment of left) {
      await settle(call, payment).catch((error) =>
        console.warn("[settle-vote-payments] a payment was put off:", error),
      );
    }
  },
});

async function settle(call: Context, payment: Payment & { is_abandoned: boolean }) {
  const { status } = await readState(call, payment);
  if (status === "succeeded") await finishPayment(call, payment.id);
  if (status === "open" && payment.is_abandoned) await cancelPayment(call, payment.id);
}
