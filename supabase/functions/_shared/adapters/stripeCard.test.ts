/*
 * Checks the card payment adapter against canned replies from a spied `fetch`: the amounts it asks
 * for, the statuses it reports, and how much a refund still sends once money has gone back in
 * other ways.
 */
import { afterEach, expect, test, vi } from "vitest";
import { stripeCardAdapters } from "./stripeCard.ts";

const cardPayment = stripeCardAdapters({ STRIPE_SECRET_KEY: "key" })?.cardPayment;

const answerWith = (status: string) =>
  vi.spyOn(globalThis, "fetch").mockResolvedValue(Response.json({ id: "pi_1", client_secret: "s", status }));

afterEach(() => vi.restoreAllMocks());

// 19.99 * 100 is 1998.9999999999998 in floating point, so the first row fails without rounding.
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

// Stripe names a dispute's outcome from the seller's side: "lost" means that the payer got the
// money.
test.each([
  ["an operator has given it back", [], { amount_refunded: 300, disputed: false }, ""],
  ["the payer has won a dispute", [], { amount_refunded: 0, disputed: true }, "lost"],
  ["the payer has lost a dispute", ["300"], { amount_refunded: 0, disputed: true }, "won"],
])("once %s, a refund sends %j", async (_, expected, charge, status) => {
  const reply = { latest_charge: { amount: 300, ...charge }, data: [{ status, amount: 300 }] };
  // Builds a new response for each call, since a body can be read only once and a refund makes up
  // to three requests.
  const request = vi.spyOn(globalThis, "fetch").mockImplementation(async () => Response.json(reply));
  await cardPayment?.refund("pi_1");
  // Reads have no body and drop out, which leaves the refund's form.
  const forms = request.mock.calls.flatMap(([, init]) => (init?.body ? String(init.body) : []));
  expect(forms.map((form) => new URLSearchParams(form).get("amount"))).toEqual(expected);
});
