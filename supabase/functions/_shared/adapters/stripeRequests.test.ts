/*
 * Holds the Stripe adapters against Stripe's own package. Each request test runs the same
 * operation through both, with `fetch` spied on, and compares the last request that each one
 * sends. The notification tests go the other way: the package signs an event, and our adapter has
 * to accept it and read it rightly. A difference in address, credentials, version or form shows up
 * without a call to Stripe.
 */
import Stripe from "stripe";
import { afterEach, expect, test, vi } from "vitest";
import { stripeAdapters } from "./stripe.ts";
import { stripeCardAdapters } from "./stripeCard.ts";

const settings = { STRIPE_SECRET_KEY: "key", STRIPE_WEBHOOK_SECRET: "secret" };
const ours = { ...stripeAdapters(settings), ...stripeCardAdapters(settings) };
const expiresAt = new Date("2027-01-01T10:00:00Z");

/** What the vendor is told by the last request that the work makes. */
async function requestOf(work: () => Promise<unknown> | undefined) {
  // This reply has to satisfy every schema on the way to the last request. The status must be
  // "open", or cancelling would stop after the read and never ask for the session to expire.
  const session = { status: "open", payment_status: "unpaid", amount_total: 1, currency: "cny" };
  const latest_charge = { amount: 1999, amount_refunded: 0, disputed: false };
  const payment_intent = { id: "pi_1", latest_charge };
  const reply = { id: "id", client_secret: "s", url: "https://pay.example", latest_charge, ...session };
  // A checkout's refund reads `payment_intent` as an expanded object, whereas a plain session read
  // accepts only an id or nothing there. So the object is added only when the address asks for
  // expansion.
  const fetched = vi
    .spyOn(globalThis, "fetch")
    .mockImplementation(async (address) =>
      Response.json(String(address).includes("expand") ? { ...reply, payment_intent } : reply),
    );
  // Spying on `fetch` a second time within a test returns the same spy, calls included. Without
  // clearing, work that sends nothing would be judged by the other side's request.
  fetched.mockClear();
  await work();
  // A `Request` evens out how the two sides pass their arguments, such as a GET that is left
  // unsaid or headers in another form. Only what is returned below is compared, so the idempotency
  // key that we add to refunds plays no part.
  const request = new Request(...(fetched.mock.lastCall ?? [""]));
  return {
    address: `${request.method} ${request.url}`,
    authorization: request.headers.get("authorization"),
    version: request.headers.get("stripe-version"),
    form: Object.fromEntries(new URLSearchParams(await request.text())),
  };
}

afterEach(() => vi.restoreAllMocks());

// Each row has a name, our call and the package's counterpart. Where we read before we write, as
// in cancelling a checkout or refunding, only the final request counts. The refunds start from a
// charge of 1999 with nothing returned: asked for 500 we send 500, and with no amount given, 1999.
test.each<[string, () => Promise<unknown> | undefined, (theirs: Stripe) => Promise<unknown>]>([
  [
    "opening a checkout",
    () =>
      ours.checkout?.open({
        orderId: "order",
        description: "50 Quon & more",
        minorAmount: 25_000,
        currency: "CNY",
        successUrl: "https://app.example/done",
        cancelUrl: "https://app.example/back",
        expiresAt,
      }),
    ({ checkout }) =>
      checkout.sessions.create({
        mode: "payment",
        client_reference_id: "order",
        line_items: [
          {
            quantity: 1,
            price_data: { currency: "cny", unit_amount: 25_000, product_data: { name: "50 Quon & more" } },
          },
        ],
        success_url: "https://app.example/done?session_id={CHECKOUT_SESSION_ID}",
        cancel_url: "https://app.example/back",
        expires_at: expiresAt.getTime() / 1000,
      }),
  ],
  [
    "reading a checkout",
    () => ours.checkout?.state("cs_1"),
    ({ checkout }) => checkout.sessions.retrieve("cs_1"),
  ],
  [
    "ending a checkout",
    () => ours.checkout?.cancel("cs_1"),
    ({ checkout }) => checkout.sessions.expire("cs_1"),
  ],
  [
    "giving part of a checkout back",
    () => ours.checkout?.refund("cs_1", 500),
    ({ refunds }) => refunds.create({ payment_intent: "pi_1", amount: 500 }),
  ],
  [
    "asking for a card payment",
    () => ours.cardPayment?.create({ description: "Vote", amount: 19.99, currency: "USD" }),
    ({ paymentIntents }) =>
      paymentIntents.create({
        description: "Vote",
        amount: 1999,
        currency: "usd",
        allowed_payment_method_types: ["card"],
      }),
  ],
  [
    "reading a card payment",
    () => ours.cardPayment?.read("pi_1"),
    ({ paymentIntents }) => paymentIntents.retrieve("pi_1"),
  ],
  [
    "ending a card payment",
    () => ours.cardPayment?.cancel("pi_1"),
    ({ paymentIntents }) => paymentIntents.cancel("pi_1"),
  ],
  [
    "giving a card payment back",
    () => ours.cardPayment?.refund("pi_1"),
    ({ refunds }) => refunds.create({ payment_intent: "pi_1", amount: 1999 }),
  ],
])("%s is the request that the vendor's package makes", async (_, our, their) => {
  // The package is handed `fetch` as it is at this moment, so the client must be made inside the
  // callback, after `requestOf` has put the spy in place. Made earlier, it would hold the real
  // one.
  const theirs = () =>
    their(
      new Stripe("key", { httpClient: Stripe.createFetchHttpClient(globalThis.fetch), telemetry: false }),
    );
  expect(await requestOf(() => our())).toEqual(await requestOf(theirs));
});

/** As much of an event as we read, by the vendor's types. */
const eventOf = <Type extends Stripe.Event["type"]>(
  type: Type,
  object: Partial<Extract<Stripe.Event, { type: Type }>["data"]["object"]>,
) => ({ type, data: { object } });

// `toEqual` ignores keys that are undefined, so the dispute's reversal may carry an empty
// `refunded`. The yen row shows the conversion to hundredths, 300 becoming 30000, and a charge
// without a payment intent yields nothing to reverse.
test.each([
  [eventOf("checkout.session.completed", { id: "cs_1", payment_intent: "pi_1" }), { sessionId: "cs_1" }],
  [
    eventOf("charge.dispute.created", { id: "du_1", payment_intent: "pi_1", currency: "usd", amount: 500 }),
    { reversal: { id: "du_1", paymentId: "pi_1" } },
  ],
  [
    eventOf("charge.refunded", { id: "ch_1", payment_intent: "pi_1", currency: "usd", amount_refunded: 200 }),
    { reversal: { id: "ch_1 200", paymentId: "pi_1", refunded: 200 } },
  ],
  [
    eventOf("charge.refunded", { id: "ch_1", payment_intent: "pi_1", currency: "jpy", amount_refunded: 300 }),
    { reversal: { id: "ch_1 300", paymentId: "pi_1", refunded: 30_000 } },
  ],
  [
    eventOf("charge.refunded", { id: "ch_1", payment_intent: null, currency: "usd", amount_refunded: 200 }),
    {},
  ],
  [eventOf("charge.succeeded", { id: "ch_1", payment_intent: "pi_1" }), {}],
])("a notification that the vendor's package signs is believed: $type", async (event, expected) => {
  // The same text is signed and then read; serializing it anew could change the bytes and break
  // the signature.
  const payload = JSON.stringify(event);
  const signature = Stripe.webhooks.generateTestHeaderString({ payload, secret: "secret" });
  const headers = new Headers({ "stripe-signature": signature });
  expect(await ours.checkout?.readNotification(payload, headers)).toEqual(expected);
});
