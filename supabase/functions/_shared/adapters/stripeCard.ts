/*
 * Takes card payments on the app's own page through Stripe's payment intents. Creating, reading
 * and cancelling go through `call`, which reduces the reply to the port's shape; a refund needs
 * the charge instead, so it uses the bare `send`.
 */
import { z } from "zod";
import type { CardPayment, CardPaymentPort } from "../ports/cardPayment.ts";
import type { Settings } from "../settings.ts";
import { callStripe } from "./stripeCall.ts";
import { chargeSchema, refundPayment } from "./stripeRefund.ts";
import { unitsIn } from "./stripeUnits.ts";

/**
 * Any status not listed here, such as "processing", counts as open.
 */
const STATUSES: Record<string, CardPayment["status"]> = { succeeded: "succeeded", canceled: "cancelled" };

const intentSchema = z.object({ id: z.string(), client_secret: z.string(), status: z.string() });
const chargedSchema = z.object({ latest_charge: chargeSchema });

export function stripeCardAdapters({ STRIPE_SECRET_KEY: key }: Settings) {
  if (!key) return undefined;

  const send = (path: string, form?: Record<string, string>) =>
    callStripe(key, `payment_intents${path}`, form);

  async function call(path: string, form?: Record<string, string>): Promise<CardPayment> {
    const { id, client_secret, status } = intentSchema.parse(await send(path, form));
    return { id, clientSecret: client_secret, status: STATUSES[status] ?? "open" };
  }

  const cardPayment: CardPaymentPort = {
    // Rounding is needed because 4.35 * 100 gives 434.99999999999994, and Stripe takes whole
    // numbers only.
    create: ({ description, amount, currency }) =>
      call("", {
        description,
        amount: String(Math.round(amount * unitsIn(currency))),
        currency: currency.toLowerCase(),
        // The page has only card fields. Other ways may need a redirect, or settle after the voting has ended.
        "allowed_payment_method_types[0]": "card",
      }),
    read: (id) => call(`/${id}`),
    async cancel(id) {
      await call(`/${id}/cancel`, {});
    },
    // No amount is passed on, so `refundPayment` aims at the whole charge. A payment that was
    // never charged has no `latest_charge` and fails the schema.
    async refund(id) {
      const { latest_charge } = chargedSchema.parse(await send(`/${id}?expand[0]=latest_charge`));
      await refundPayment(key, id, latest_charge);
    },
  };
  return { cardPayment };
}
