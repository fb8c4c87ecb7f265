import type { Fragment, Sql } from "postgres";
import { z } from "zod";
import type { Tables } from "../../database.types.ts";
import type { CheckoutState, Reversal } from "../_shared/ports/checkout.ts";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, jobFunction, publicFunction, userFunction } from "../_shared/serverFunction.ts";

type StartedOrder = Pick<Tables<"payment_orders">, "id" | "status"> & { session_id: string };
type NewOrder = {
  id: string;
  quantity: number;
  minor_amount: number;
  fiat_currency: string;
  expires_at: Date;
};

const returnAddress = z.url({ protocol: /^https?$/ }).max(2000);

export const createPaymentSession = userFunction({
  name: "payment-create-session",
  input: z.object({
    currency: z.literal("CNY"),
    amount: z.number(),
    /** What the payer was told that the amount buys. */
    quon_amount: z.int(),
    success_url: returnAddress,
    cancel_url: returnAddress,
    acknowledge_no_refund: z.literal(true),
  }),
  rateLimit: { calls: 30, seconds: 60 },
  refusalForm: checkoutRefusal,
  handle({ input: { amount, quon_amount, ...input }, ...call }) {
    const order = call.sql`private.open_payment_order(${call.user.id}, ${quon_amount}, ${amount})`;
    return openCheckout(call, order, { successUrl: input.success_url, cancelUrl: input.cancel_url });
  },
});

/** Callers know the codes in capitals, and find "daily_cap", "monthly_cap" and "frozen" in the message. */
export function checkoutRefusal({ code, message, details }: Refusal) {
  return new Refusal(code.toUpperCase(), `${message} (${code})`, details).toResponse();
}

/** Opens the provider's page for the order that the SQL call `openOrder` stores. */
export async function openCheckout(
  { sql, port, user }: Context & { user: { id: string } },
  openOrder: Fragment,
  returnAddresses: { successUrl: string; cancelUrl: string },
) {
  const checkout = port("checkout");

  // Open orders count against the caps, and leaving the provider's page does not close one.
  const abandoned = await sql<StartedOrder[]>`
    select id, status, session_id from payment_orders
    where user_id = ${user.id} and status = 'pending' and session_id is not null and expires_at > now()`;
  const statuses: string[] = [];
  for (const { id, session_id } of abandoned) {
    statuses.push(await settle(sql, id, await checkout.cancel(session_id)));
  }
  // The provider's notification is late, and the payer would pay again for want of the Quon.
  if (statuses.includes("succeeded") || statuses.includes("held")) throw new Refusal("paid_already");

  const [order] = await sql<[NewOrder]>`
    select id, quon_amount::int as quantity, (fiat_amount * 100)::int as minor_amount, fiat_currency, expires_at
    from ${openOrder}`;
  try {
    const { sessionId, url } = await checkout.open({
      orderId: order.id,
      description: `${order.quantity} Quon`,
      minorAmount: order.minor_amount,
      currency: order.fiat_currency,
      expiresAt: order.expires_at,
      ...returnAddresses,
    });
    await sql`update payment_orders set session_id = ${sessionId} where id = ${order.id}`;
    return { session_id: sessionId, session_url: url };
  } catch (error) {
    await settle(sql, order.id, { status: "cancelled" });
    throw error;
  }
}

export const confirmPaymentSession = userFunction({
  name: "payment-confirm-session",
  input: z.object({ session_id: z.string().max(255).nullish() }),
  rateLimit: { calls: 60, seconds: 60 },
  async handle({ input: { session_id }, user, sql, port }) {
    const [order] = await sql<StartedOrder[]>`
      select id, status, session_id from payment_orders
      where user_id = ${user.id} and ${session_id ? sql`session_id = ${session_id}` : sql`session_id is not null`}
      order by created_at desc limit 1`;
    if (!order) throw new Refusal("NOT_FOUND", "This order could not be found.");
    if (order.status !== "pending") return { status: order.status };

    return { status: await settle(sql, order.id, await port("checkout").state(order.session_id)) };
  },
});

/** Called by the provider, so that a purchase is credited also when the payer never comes back. */
export const paymentNotification = publicFunction({
  name: "payment-notification",
  format: "text",
  input: z.string(),
  async handle({ input, request, sql, port }) {
    const checkout = port("checkout");
    const notification = await checkout.readNotification(input, request.headers);
    if (!notification) throw new Refusal("UNAUTHORIZED", "The notification is not signed by the provider.");
    if (notification.reversal) await noteReversal(sql, notification.reversal);

    // Notifications come late, twice and out of order, so one only prompts us to ask.
    const [order] = await sql<StartedOrder[]>`
      select id, status, session_id from payment_orders where session_id = ${notification.sessionId ?? null}`;
    if (order) await settle(sql, order.id, await checkout.state(order.session_id));
    return { received: true };
  },
});

/** The last word on an order of which neither the provider nor the payer has told us anything. */
export const settleExpiredCheckouts = jobFunction({
  name: "settle-expired-checkouts",
  async run({ sql, port }) {
    // At random, so that orders that cannot be settled do not keep the others waiting for good.
    const expired = await sql<StartedOrder[]>`
      select id, status, session_id from payment_orders
      where status = 'pending' and session_id is not null and expires_at <= now()
      order by random() limit 100`;
    for (const { id, session_id } of expired) {
      await port("checkout")
        .cancel(session_id)
        .then((state) => settle(sql, id, state))
        // Such as one from before the provider's account was changed.
        .catch((error) => console.warn("[settle-expired-checkouts] an order was put off:", error));
    }
  },
});

/** Makes the order follow what the provider says, and gives its status. Safe to repeat. */
async function settle(sql: Sql, orderId: string, state: CheckoutState) {
  switch (state.status) {
    case "open":
      return "pending";
    case "cancelled":
      await sql`update payment_orders set status = 'cancelled' where id = ${orderId} and status = 'pending'`;
      return "cancelled";
    case "paid":
      return credit(sql, orderId, state);
  }
}

async function credit(
  sql: Sql,
  orderId: string,
  { minorAmount, currency, paymentId }: CheckoutState & { status: "paid" },
) {
  // An operator may have returned it meanwhile, to a payer who waited for their Quon in vain.
  const { count } = await sql`
    update payment_orders set status = 'cancelled'
    where id = ${orderId} and status in ('pending', 'cancelled') and exists (
      select from private.payment_reversals where payment_id = ${paymentId} and refunded >= fiat_amount)`;
  if (count > 0) return "cancelled";

  const [{ status }] = await sql<[{ status: "succeeded" | "held" | "refunded" }]>`
    select private.credit_payment_order(
      ${orderId}, ${minorAmount}::numeric / 100, ${currency}, ${paymentId}) as status`;
  await sql`select private.look_into_reversals(${paymentId})`;
  return status;
}

/** The provider may tell of it before we know what the payment was for, so that is asked again once we do. */
async function noteReversal(sql: Sql, { id, paymentId, refunded }: Reversal) {
  await sql`
    insert into private.payment_reversals (id, payment_id, refunded)
    values (${id}, ${paymentId}, ${refunded ?? null}::numeric / 100) on conflict do nothing`;
  await sql`select private.look_into_reversals(${paymentId})`;
}
