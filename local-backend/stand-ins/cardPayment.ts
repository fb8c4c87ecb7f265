/*
 * Simulates card payments with one table, stand_ins.card_payments, that two sides work on. The
 * port object creates, reads, cancels and refunds rows for the backend, while the HTTP route marks
 * a row as succeeded when a request brings its client secret and the good card number. The two
 * sides share nothing but the row, so each change carries its allowed starting status in its own
 * update: a cancelled payment cannot succeed afterwards, and a succeeded one cannot be cancelled.
 * A refund that takes effect is also reported back through notify.
 */
import { randomUUID } from "node:crypto";
import { Hono } from "hono";
import type { Sql } from "postgres";
import { z } from "zod";
import type { CardPayment, CardPaymentPort } from "../../supabase/functions/_shared/ports/cardPayment.ts";
import type { HostContext, Service } from "../context.ts";
import { notify } from "./checkout/notifications.ts";
import { record } from "./records.ts";

export const CARD_PATH = "/stand-ins/card";

/** Every other number is declined. */
export const GOOD_CARD = "4242424242424242";

/**
 * The secret may hold only letters, digits and underscores, which covers those that create makes
 * and keeps out the NUL that PostgreSQL rejects.
 */
const confirmation = z.object({ client_secret: z.string().regex(/^\w+$/), number: z.string() });

/**
 * Without its hyphens a UUID is 32 hex digits, so ids built from it consist of word characters, as
 * readNews and the confirmation schema require.
 */
const token = () => randomUUID().replaceAll("-", "");

export function cardPaymentStandIn(sql: Sql, url: string): CardPaymentPort {
  async function read(id: string) {
    const [payment] = await sql<[CardPayment]>`
      select id, client_secret as "clientSecret", status from stand_ins.card_payments where id = ${id}`;
    return payment;
  }

  return {
    async create(request) {
      const id = `pi_stand_in_${token()}`;
      await record(sql, "cardPayment", { id, ...request });
      // The secret begins with the payment's id and adds a second token. No status is given here,
      // so the row takes the table's default, and create reads the row back to return it.
      await sql`insert into stand_ins.card_payments (id, client_secret) values (${id}, ${`${id}_secret_${token()}`})`;
      return read(id);
    },
    read,
    async cancel(id) {
      // Checking and writing in one statement leaves no gap in which a confirmation could slip in.
      // Cancelling twice succeeds, because a cancelled row still matches; an unknown id matches
      // nothing and ends in the error below.
      const cancelled = await sql`
        update stand_ins.card_payments set status = 'cancelled' where id = ${id} and status <> 'succeeded'`;
      if (cancelled.count === 0) throw new Error("A payment that was charged cannot be cancelled.");
    },
    async refund(id) {
      // A repeated refund matches no row, so it changes nothing and sends no second notification.
      const given = await sql`
        update stand_ins.card_payments set refunded = true
        where id = ${id} and status = 'succeeded' and not refunded`;
      if (given.count > 0) await notify({ sql, url }, id, "refunded 100");
    },
  };
}

/** The provider's side of the card fields: the browser confirms a payment here, past the backend. */
export async function startCardStandIn({ sql }: HostContext): Promise<Service> {
  const routes = new Hono().post("/", async (c) => {
    // Malformed JSON becomes null, which fails the schema and leaves data undefined, so it gets
    // the same decline as a wrong number.
    const { data } = confirmation.safeParse(await c.req.json().catch(() => null));
    if (data?.number !== GOOD_CARD) return c.json({ declined: "Your card was declined." });

    // Confirming a succeeded payment again matches and answers "succeeded" once more; a cancelled
    // payment or an unknown secret returns no row.
    const [payment] = await sql`
      update stand_ins.card_payments set status = 'succeeded'
      where client_secret = ${data.client_secret} and status <> 'cancelled' returning status`;
    return c.json(payment ?? { declined: "No such payment." });
  });
  return { routes };
}
