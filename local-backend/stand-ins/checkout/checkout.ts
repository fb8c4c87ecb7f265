import { createHmac, randomUUID } from "node:crypto";
import type { Sql } from "postgres";
import type { CheckoutPort, CheckoutState } from "../../../supabase/functions/_shared/ports/checkout.ts";
import { record } from "../records.ts";
import { type CheckoutSession, endSession, findSessions } from "./sessions.ts";

const SIGNATURE_HEADER = "x-stand-in-signature";

const signatureOf = ({ id, secret }: CheckoutSession) =>
  createHmac("sha256", secret).update(id).digest("hex");

export function checkoutStandIn(sql: Sql, url: string): CheckoutPort {
  async function state(id: string): Promise<CheckoutState> {
    const [session] = await findSessions(sql, id);
    if (session?.status !== "paid") return { status: session?.status ?? "cancelled" };
    return { status: "paid", minorAmount: session.minor_amount, currency: session.currency };
  }

  return {
    async open(request) {
      const sessionId = `cs_stand_in_${randomUUID().replaceAll("-", "")}`;
      const successUrl = new URL(request.successUrl);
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
      await endSession(sql, id, "cancelled");
      return state(id);
    },
    async refund(id, minorAmount) {
      await sql`
        update stand_ins.checkouts set refunded = ${minorAmount} where id = ${id} and status = 'paid' and refunded = 0`;
    },
    async readNotification(body, headers) {
      // PostgreSQL takes no NUL, and the body is anybody's.
      const [session] = /^\w+$/.test(body) ? await findSessions(sql, body) : [];
      return session && headers.get(SIGNATURE_HEADER) === signatureOf(session)
        ? { sessionId: session.id }
        : null;
    },
  };
}

/** Tells the backend, as a provider would, that something happened to the session. */
export async function notify(url: string, session: CheckoutSession) {
  const reply = await fetch(`${url}/functions/v1/payment-notification`, {
    method: "POST",
    headers: { [SIGNATURE_HEADER]: signatureOf(session) },
    body: session.id,
  });
  if (!reply.ok) throw new Error(`The payment notification was refused: ${await reply.text()}`);
}
