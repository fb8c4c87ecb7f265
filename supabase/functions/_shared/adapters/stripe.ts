/*
 * Takes payments through Stripe's hosted checkout pages and reads the notifications that Stripe
 * sends about them. Requests go through `callStripe`, and a schema checks each reply that is read
 * here, so an unexpected shape throws instead of passing on. `state` and `cancel` share one
 * translation of a session into the port's terms. Without both the key and the webhook secret
 * there is no adapter.
 */
import { z } from "zod";
import type { CheckoutPort, CheckoutState } from "../ports/checkout.ts";
import type { Settings } from "../settings.ts";
import { isSigned } from "./signature.ts";
import { callStripe } from "./stripeCall.ts";
import { chargeSchema, refundPayment } from "./stripeRefund.ts";
import { unitsIn } from "./stripeUnits.ts";

const openedSchema = z.object({ id: z.string(), url: z.string() });
const sessionSchema = z.object({
  status: z.string(),
  payment_status: z.string(),
  amount_total: z.number(),
  currency: z.string(),
  payment_intent: z.string().nullish(),
});
const paidSchema = z.object({
  payment_intent: z.object({ id: z.string(), latest_charge: chargeSchema }),
});
const eventSchema = z.object({
  type: z.string(),
  data: z.object({ object: z.object({ id: z.string().optional() }) }),
});
/**
 * Serves disputes and refunded charges alike; only the latter are read for `amount_refunded`,
 * hence optional.
 */
const reversalSchema = z.object({
  data: z.object({
    object: z.object({
      id: z.string(),
      payment_intent: z.string().nullable(),
      currency: z.string(),
      amount_refunded: z.number().optional(),
    }),
  }),
});

export function stripeAdapters({ STRIPE_SECRET_KEY: key, STRIPE_WEBHOOK_SECRET: webhookSecret }: Settings) {
  if (!key || !webhookSecret) return undefined;

  const call = (path: string, form?: Record<string, string>) =>
    callStripe(key, `checkout/sessions${path}`, form);
  const readSession = async (id: string) => sessionSchema.parse(await call(`/${id}`));

  const checkout: CheckoutPort = {
    async open({ orderId, description, minorAmount, currency, successUrl, cancelUrl, expiresAt }) {
      // Stripe fills the braces in, and only if they are not escaped.
      const returnUrl = new URL(successUrl);
      // `search` is empty or starts with "?", so "?a=1" becomes "?a=1&session_id=…" and an empty
      // one gets no stray "&". Going through `searchParams` would escape the braces.
      returnUrl.search += `${returnUrl.search && "&"}session_id={CHECKOUT_SESSION_ID}`;

      const { id, url } = openedSchema.parse(
        await call("", {
          mode: "payment",
          client_reference_id: orderId,
          "line_items[0][quantity]": "1",
          "line_items[0][price_data][currency]": currency.toLowerCase(),
          "line_items[0][price_data][unit_amount]": String(minorAmount),
          "line_items[0][price_data][product_data][name]": description,
          success_url: returnUrl.href,
          cancel_url: cancelUrl,
          expires_at: String(Math.floor(expiresAt.getTime() / 1000)),
        }),
      );
      return { sessionId: id, url };
    },

    state: async (id) => stateOf(await readSession(id)),

    async cancel(id) {
      // Only an open session can be expired, so one that was paid in the meantime is reported as
      // paid. The empty form matters: it turns the call into a POST.
      const session = await readSession(id);
      return stateOf(
        session.status === "open" ? sessionSchema.parse(await call(`/${id}/expire`, {})) : session,
      );
    },

    async refund(id, minorAmount) {
      // Unless expanded, the payment and its charge come as bare ids, which the schema rejects. A
      // session without a payment throws here too.
      const { payment_intent } = paidSchema.parse(
        await call(`/${id}?expand[0]=payment_intent.latest_charge`),
      );
      await refundPayment(key, payment_intent.id, payment_intent.latest_charge, minorAmount);
    },

    async readNotification(body, headers) {
      // The signature covers the exact text, so it is checked before parsing. Null means a bad
      // signature, while `{}` means a genuine event that needs no action.
      if (!(await isSigned(body, headers.get("stripe-signature") ?? "", webhookSecret))) return null;
      const event: unknown = JSON.parse(body);
      const { type, data } = eventSchema.parse(event);
      if (type.startsWith("checkout.session.")) return { sessionId: data.object.id };
      return type === "charge.dispute.created" || type === "charge.refunded" ? readReversal(event) : {};
    },
  };
  return { checkout };
}

/** One charge can be given back in several parts, each with an event of its own. */
function readReversal(event: unknown) {
  const { id, payment_intent, currency, amount_refunded } = reversalSchema.parse(event).data.object;
  if (!payment_intent) return {};
  // Turns Stripe's units into hundredths: 300 JPY gives 300 * 100 / 1 = 30000, and 1250 for 1.25
  // KWD gives 125.
  const refunded = amount_refunded && (amount_refunded * 100) / unitsIn(currency);
  // The charge's id stays the same from one partial refund to the next, so the running total sets
  // them apart: "ch_1 200", then "ch_1 500". A dispute has no such total and keeps its bare id.
  return { reversal: { id: [id, amount_refunded].join(" ").trim(), paymentId: payment_intent, refunded } };
}

/** A completed session may still wait for its money, so only `payment_status` says that it is paid. */
function stateOf({
  status,
  payment_status,
  amount_total,
  currency,
  payment_intent = null,
}: z.infer<typeof sessionSchema>): CheckoutState {
  if (payment_status === "paid") {
    return {
      status: "paid",
      minorAmount: amount_total,
      currency: currency.toUpperCase(),
      paymentId: payment_intent,
    };
  }
  // A session that is complete but unpaid stays open, since its money may still arrive.
  return { status: status === "expired" ? "cancelled" : "open" };
}
