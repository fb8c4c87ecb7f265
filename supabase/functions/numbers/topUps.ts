import { z } from "zod";
import type { Tables } from "../../database.types.ts";
import { type Context, jobFunction, userFunction } from "../_shared/serverFunction.ts";
import { checkoutRefusal, openCheckout } from "../wallet/purchases.ts";
import { numberOfListing, zumiNumber } from "./inputs.ts";

const topUp = z.object({
  qty_quon: z.int().min(1).max(1_000_000),
  /** In yuan, as the buyer was shown. */
  expected_total: z.number(),
  purpose: z.literal("number_purchase"),
});

export const openSpecialTopUp = userFunction({
  name: "quon-purchase-init",
  // A number that is yet to be issued has no row to refer to.
  input: z.union([
    topUp.extend({ ref_table: z.literal("number_marketplace").optional(), ref_id: z.guid() }),
    topUp.extend({ zumi_number: zumiNumber }),
  ]),
  rateLimit: { calls: 30, seconds: 60 },
  refusalForm: checkoutRefusal,
  async handle({ input, ...call }) {
    const { sql, user, appUrl } = call;
    const number = "ref_id" in input ? await numberOfListing(sql, input.ref_id) : input.zumi_number;
    const { qty_quon, expected_total } = input;
    const order = sql`private.open_number_topup(${user.id}, ${number}, ${qty_quon}, ${expected_total})`;
    return openCheckout(call, order, {
      successUrl: `${appUrl}/home/profile?recharge=success`,
      cancelUrl: `${appUrl}/home/apps/marketplace`,
    });
  },
});

type ReturnedOrder = Pick<Tables<"payment_orders">, "for_number" | "refunded_at"> & {
  session_id: string;
  minor_amount: number | null;
};

/**
 * Gives the card back what was not needed for the number, once it is sold, withdrawn or a day has passed. Where the wallet
 * is frozen, the card may have its money back already.
 */
export const refundNumberTopUps = jobFunction({
  name: "refund-number-topups",
  async run(call) {
    const open = await call.sql<{ id: string }[]>`
      select id from payment_orders
      where (held_quon > 0 or (refund_amount > 0 and refunded_at is null)) and not private.is_wallet_frozen(user_id)
      order by random() limit 100`;
    for (const { id } of open) {
      await refund(call, id).catch((error) =>
        console.warn("[refund-number-topups] a refund was put off:", error),
      );
    }
  },
});

/** Whatever step it stopped after, the next run goes on from there. */
async function refund({ sql, port }: Context, orderId: string) {
  const [order] = await sql<[ReturnedOrder]>`
    select session_id, for_number, refunded_at, (refund_amount * 100)::int as minor_amount
    from private.return_number_topup(${orderId})`;
  if (!order.minor_amount || order.refunded_at) return;

  await port("checkout").refund(order.session_id, order.minor_amount);
  const amount = (order.minor_amount / 100).toFixed(2);
  await sql`
    with refunded as (
      update payment_orders set refunded_at = now() where id = ${orderId} and refunded_at is null
      returning user_id, payment_id
    )
    select private.tell_as_my_ai(
      user_id,
      ${`💳 Your card gets ¥${amount} back: that much of your top-up for Zumi:${order.for_number} was not needed.`},
      ${`💳 为购买 Zumi:${order.for_number} 充值的款项中，¥${amount} 未使用，已退回你的银行卡。`})
    from refunded
    -- Whoever disputed it may have had it from their bank, and would wait for it a second time.
    where (payment_id in (select payment_id from private.payment_reversals where refunded is null)) is not true`;
}
