import { z } from "zod";
import { callStripe } from "./stripeCall.ts";

export const chargeSchema = z.object({
  amount: z.number(),
  amount_refunded: z.number(),
  disputed: z.boolean(),
});
const disputesSchema = z.object({ data: z.array(z.object({ status: z.string(), amount: z.number() })) });

/** What the payer's bank has given back. Stripe refuses to do it again, however often it is asked. */
async function lostInDisputes(key: string, paymentIntent: string) {
  const { data } = disputesSchema.parse(await callStripe(key, `disputes?payment_intent=${paymentIntent}`));
  return data.reduce((sum, { status, amount }) => sum + (status === "lost" ? amount : 0), 0);
}

/** Sees to it that all of a payment, or so many hundredths, has gone back to the card, whoever has sent it there. */
export async function refundPayment(
  key: string,
  paymentIntent: string,
  charge: z.infer<typeof chargeSchema>,
  minorAmount = charge.amount,
) {
  const lost = charge.disputed ? await lostInDisputes(key, paymentIntent) : 0;
  // Stripe forgets an idempotency key after a day, and an operator may have given some of it back by hand.
  const missing = minorAmount - charge.amount_refunded - lost;
  if (missing <= 0) return;
  await callStripe(
    key,
    "refunds",
    { payment_intent: paymentIntent, amount: String(missing) },
    { "Idempotency-Key": `refund-${paymentIntent}` },
  );
}
