import { Hono } from "hono";
import { html } from "hono/html";
import { notify } from "../checkout/checkout.ts";
import { type CheckoutSession, endSession, findSessions } from "../checkout/sessions.ts";
import type { StandInPage } from "./page.ts";

const STATUS_LINES = {
  open: "A stand-in for the card checkout: no card is asked for and no real money moves.",
  paid: "This checkout has been paid.",
  cancelled: "This checkout was cancelled or has expired.",
};

function sessionCard({ id, description, minor_amount, currency, status, refunded }: CheckoutSession) {
  const price = new Intl.NumberFormat("en", { style: "currency", currency, currencyDisplay: "narrowSymbol" });
  const choices = html`<form method="post" class="row">
    <button formaction="/outbox/checkout/${id}/cancel" class="quiet">Cancel</button>
    <button formaction="/outbox/checkout/${id}/pay">Pay</button>
  </form>`;
  return html`<article class="card">
    <div class="row"><h2>${description}</h2><span class="figure">${price.format(minor_amount / 100)}</span></div>
    <p class="muted">${STATUS_LINES[status]}${refunded > 0 && ` ${price.format(refunded / 100)} went back to the card.`}</p>
    ${status === "open" && choices}
  </article>`;
}

export const checkoutPage: StandInPage = {
  title: "Checkout",
  path: "/checkout",
  routes: ({ sql, url }, frame) =>
    new Hono()
      .get("/:id?", async (c) => {
        const sessions = await findSessions(sql, c.req.param("id"));
        const nothing = html`<p class="card muted">No checkout yet. Buy Quon in the app to start one.</p>`;
        return c.html(frame(html`${sessions.length > 0 ? sessions.map(sessionCard) : nothing}`));
      })
      .post("/:id/:choice{pay|cancel}", async (c) => {
        const { id, choice } = c.req.param();
        await endSession(sql, id, choice === "pay" ? "paid" : "cancelled");
        const [session] = await findSessions(sql, id);
        if (!session) return c.notFound();

        await notify(url, session);
        return c.redirect(session.status === "paid" ? session.success_url : session.cancel_url, 303);
      }),
};
