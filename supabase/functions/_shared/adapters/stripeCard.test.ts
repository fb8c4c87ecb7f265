import { afterEach, expect, test, vi } from "vitest";
import { stripeCardAdapters } from "./stripeCard.ts";

const cardPayment = stripeCardAdapters({ STRIPE_SECRET_KEY: "key" })?.cardPayment;

const answerWith = (status: string) =>
  vi.spyOn(globalThis, "fetch").mockResolvedValue(Response.json({ id: "pi_1", client_secret: "s", status }));

afterEach(() => vi.restoreAllMocks());

test.each([
  [19.99, "USD", "amount=1999&currency=usd"],
  [300, "JPY", "amount=300&currency=jpy"],
  [1.25, "KWD", "amount=1250&currency=kwd"],
])("%d %s is asked for in the currency's smallest unit", async (amount, currency, form) => {
  const request = answerWith("requires_payment_method");
  await cardPayment?.create({ description: "Vote", amount, currency });
  expect(String(request.mock.lastCall?.[1]?.body)).toContain(form);
});

test.each([
  ["succeeded", "succeeded"],
  ["processing", "open"],
  ["canceled", "cancelled"],
])("a payment that is %s counts as %s", async (status, expected) => {
  answerWith(status);
  expect((await cardPayment?.read("pi_1"))?.status).toBe(expected);
});

test("what went back to the card already is not given back again", async () => {
  const request = vi
    .spyOn(globalThis, "fetch")
    .mockResolvedValue(Response.json({ latest_charge: { refunded: true } }));
  await cardPayment?.refund("pi_1");
  expect(request).toHaveBeenCalledOnce();
});
