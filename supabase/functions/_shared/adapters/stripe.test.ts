/*
 * Drives the checkout adapter with `fetch` replaced by a spy, so no request leaves the process.
 * Notifications are read against signature headers built here by hand, session states against
 * canned replies, and the opening of a checkout by the form that it posts. The spies are undone
 * after each test, so that no reply is carried over.
 */
import { createHmac } from "node:crypto";
import { afterEach, expect, test, vi } from "vitest";
import { stripeAdapters } from "./stripe.ts";

const checkout = stripeAdapters({ STRIPE_SECRET_KEY: "key", STRIPE_WEBHOOK_SECRET: "secret" })?.checkout;
const body = JSON.stringify({ type: "checkout.session.completed", data: { object: { id: "cs_1" } } });

/**
 * `age` is in seconds: 600 dates the header ten minutes back, and it is refused although its
 * digest fits. The first `v1` matches nothing, so the right signature passes only if the reader
 * goes on to the second.
 */
function signature({ secret = "secret", text = body, age = 0 } = {}) {
  const time = Math.floor(Date.now() / 1000) - age;
  return `t=${time},v1=${"0".repeat(64)},v1=${createHmac("sha256", secret).update(`${time}.${text}`).digest("hex")}`;
}

const answerWith = (reply: object) => vi.spyOn(globalThis, "fetch").mockResolvedValue(Response.json(reply));

afterEach(() => vi.restoreAllMocks());

test.each([
  ["the right signature", signature(), { sessionId: "cs_1" }],
  ["another secret", signature({ secret: "guess" }), null],
  ["another body", signature({ text: "{}" }), null],
  ["an old signature", signature({ age: 600 }), null],
  ["no signature", "", null],
])("a notification with %s", async (_name, header, expected) => {
  expect(await checkout?.readNotification(body, new Headers({ "stripe-signature": header }))).toEqual(
    expected,
  );
});

test.each([
  ["complete", "paid", { status: "paid", minorAmount: 25_000, currency: "CNY", paymentId: "pi_1" }],
  ["complete", "unpaid", { status: "open" }],
  ["expired", "unpaid", { status: "cancelled" }],
])("a session that is %s and %s", async (status, payment_status, expected) => {
  answerWith({ status, payment_status, amount_total: 25_000, currency: "cny", payment_intent: "pi_1" });
  expect(await checkout?.state("cs_1")).toEqual(expected);
});

test("the success address carries the provider's placeholder unescaped", async () => {
  const request = answerWith({ id: "cs_1", url: "https://pay.example/cs_1" });
  await checkout?.open({
    orderId: "order",
    description: "50 Quon",
    minorAmount: 25_000,
    currency: "CNY",
    successUrl: "https://app.example/done?recharge=success",
    cancelUrl: "https://app.example/back",
    expiresAt: new Date(),
  });
  // Reading the form undoes one layer of escaping, so braces that were escaped in the address
  // itself would still show here as %7B and %7D.
  expect(new URLSearchParams(String(request.mock.lastCall?.[1]?.body)).get("success_url")).toBe(
    "https://app.example/done?recharge=success&session_id={CHECKOUT_SESSION_ID}",
  );
});
