import { callStripe } from "./stripeCall.ts";

/** Gives the whole payment back, or the amount in hundredths. */
export async function refundPayment(key: string, paymentIntent: string, minorAmount?: number) {
  const amount = minorAmount !== undefined && { amount: String(minorAmount) };
  await callStripe(
    key,
    "refunds",
    { payment_intent: paymentIntent, ...amount },
    { "Idempotency-Key": `refund-${paymentIntent}` },
  );
}
