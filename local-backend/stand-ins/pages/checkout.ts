import { Hono } from "hono";
import { html } from "hono/html";
import { notify } from "../checkout/notifications.ts";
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
  const reversals = html`<form method="post" class="row">
    <button formaction="/outbox/checkout/${id}/dispute" class="quiet">Dispute it with the bank</button>
    <button formaction="/outbox/checkout/${id}/refund" class="quiet">Refund all by hand</button>
  </form>`;
  return html`<article class="card">
    <div class="row"><h2>${description}</h2><span class="figure">${price.format(minor_amount / 100)}</span></div>
    <p class="muted">${STATUS_LINES[status]}${refunded > 0 && ` ${price.format(refunded / 100)} went back to the card.`}</p>
    ${status === "open" && choices} ${status === "paid" && reversals}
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

        await notify({ sql, url }, id);
        return c.redirect(session.status === "paid" ? session.success_url : session.cancel_url, 303);
      })
      .post("/:id/dispute", async (c) => {
        await notify({ sql, url }, c.req.param("id"), "disputed");
        return c.redirect("/outbox/checkout", 303);
      })
      .post("/:id/refund", async (c) => {
        const [session] = await sql<CheckoutSession[]>`
          update stand_ins.checkouts set refunded = minor_amount
          where id = ${c.req.param("id")} and status = 'paid' returning *`;
        if (!session) return c.notFound();
        await notify({ sql, url }, session.id, `refunded ${session.refunded}`);
        return c.redirect("/outbox/checkout", 303);
      }),
};
