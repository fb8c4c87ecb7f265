/*
 * Simulates a hosted checkout whose sessions live in stand_ins.checkouts. Opening one stores it
 * and hands back the address of its page; its state is then read from the row, and cancelling or
 * refunding updates that row. A refund that takes effect goes out as a signed notification, which
 * readNotification turns back into a session to look up or a reversal of a payment.
 */
import { randomUUID } from "node:crypto";
import type { Sql } from "postgres";
import type { CheckoutPort, CheckoutState } from "../../../supabase/functions/_shared/ports/checkout.ts";
import { record } from "../records.ts";
import { notify, readNews } from "./notifications.ts";
import { endSession, findSessions } from "./sessions.ts";

export function checkoutStandIn(sql: Sql, url: string): CheckoutPort {
  // An unknown id counts as cancelled, and so does an open session past its expiry, because
  // findSessions already reports it that way. Only a paid session carries an amount and a payment
  // id.
  async function state(id: string): Promise<CheckoutState> {
    const [session] = await findSessions(sql, id);
    if (session?.status !== "paid") return { status: session?.status ?? "cancelled" };
    // Here, a session and its payment have one id.
    return {
      status: "paid",
      minorAmount: session.minor_amount,
      currency: session.currency,
      paymentId: session.id,
    };
  }

  return {
    async open(request) {
      // Only word characters, since readNews matches the id with \w+.
      const sessionId = `cs_stand_in_${randomUUID().replaceAll("-", "")}`;
      const successUrl = new URL(request.successUrl);
      // Keeps the other parameters and replaces an existing session_id: "/done?order=7" becomes
      // "/done?order=7&session_id=cs_stand_in_…".
      successUrl.searchParams.set("session_id", sessionId);

      await record(sql, "checkout", request);
      await sql`
        insert into stand_ins.checkouts (id, description, minor_amount, currency, success_url, cancel_url, expires_at)
        values (${sessionId}, ${request.description}, ${request.minorAmount}, ${request.currency},
                ${successUrl.href}, ${request.cancelUrl}, ${request.expiresAt})`;
      return { sessionId, url: `${url}/outbox/checkout/${sessionId}` };
    },
    state,
    async cancel(id) {
      // This changes only a session that is still open, so the state is read afterwards: if the
      // payment came first, the caller gets "paid" with its details, not "cancelled".
      await endSession(sql, id, "cancelled");
      return state(id);
    },
    async refund(id, minorAmount) {
      // The amount is the total refunded so far, not an addition. After 300, a call with 500
      // stores 500 and notifies; a second 500, or a late 300, matches no row and stays silent.
      const given = await sql`
        update stand_ins.checkouts set refunded = ${minorAmount}
        where id = ${id} and status = 'paid' and refunded < ${minorAmount}`;
      if (given.count > 0) await notify({ sql, url }, id, `refunded ${minorAmount}`);
    },
    async readNotification(body, headers) {
      const news = await readNews(sql, body, headers);
      // Unsigned or malformed text stays null. "changed" yields only the session's id, so the
      // caller has to ask for the state itself.
      if (!news || news.kind === "changed") return news && { sessionId: news.id };
      // The whole text serves as the reversal's id, so a repeated delivery has the same id, while
      // refunds to 300 and to 500 have different ones. A dispute has no amount, and refunded is
      // then undefined.
      return { reversal: { id: body, paymentId: news.id, refunded: news.refunded } };
    },
  };
}
