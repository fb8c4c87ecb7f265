import { vendorFetch } from "./vendorFetch.ts";

/** Gives the whole payment back, or the amount in hundredths. */
export async function refundPayment(key: string, paymentIntent: string, minorAmount?: number) {
  const form = new URLSearchParams({ payment_intent: paymentIntent });
  if (minorAmount !== undefined) form.set("amount", String(minorAmount));
  await vendorFetch("payment", "https://api.stripe.com/v1/refunds", {
    method: "POST",
    headers: { Authorization: `Bearer ${key}`, "Idempotency-Key": `refund-${paymentIntent}` },
    body: form,
  });
}
