import type { Sql } from "postgres";
import type { CheckoutState } from "../../../supabase/functions/_shared/ports/checkout.ts";

export type CheckoutSession = {
  id: string;
  secret: string;
  description: string;
  minor_amount: number;
  currency: string;
  success_url: string;
  cancel_url: string;
  status: CheckoutState["status"];
  refunded: number;
};

/** One session, or without an id the latest twenty. */
export function findSessions(sql: Sql, id?: string) {
  return sql<CheckoutSession[]>`
    select id, secret, description, minor_amount, currency, success_url, cancel_url, refunded,
      case when status = 'open' and expires_at <= now() then 'cancelled' else status end as status
    from stand_ins.checkouts where ${id === undefined ? sql`true` : sql`id = ${id}`}
    order by expires_at desc limit 20`;
}

/** A session that has ended stays as it ended. */
export async function endSession(sql: Sql, id: string, status: "paid" | "cancelled") {
  await sql`
    update stand_ins.checkouts set status = ${status} where id = ${id} and status = 'open' and expires_at > now()`;
}
