import { createHmac } from "node:crypto";
import type { Sql } from "postgres";

const SIGNATURE_HEADER = "x-stand-in-signature";

/** What the provider says of a session or a card payment: that it has changed, or that its money goes back. */
export type News = "changed" | "disputed" | `refunded ${number}`;

/** Null unless the provider has signed the text, which is "<id> <news>". */
export async function readNews(sql: Sql, text: string, headers: Headers) {
  // PostgreSQL takes no NUL, and the text is anybody's.
  const [, id, kind, refunded] = text.match(/^(\w+) (changed|disputed|refunded)(?: (\d+))?$/) ?? [];
  const signature = id && (await sign(sql, id, text));
  return signature && headers.get(SIGNATURE_HEADER) === signature
    ? { id, kind, refunded: refunded === undefined ? undefined : Number(refunded) }
    : null;
}

async function sign(sql: Sql, id: string, text: string) {
  const [payment] = await sql<{ secret: string }[]>`
    select secret::text from stand_ins.checkouts where id = ${id}
    union all select client_secret from stand_ins.card_payments where id = ${id}`;
  return payment && createHmac("sha256", payment.secret).update(text).digest("hex");
}

/** Tells the backend, as a provider would. */
export async function notify({ sql, url }: { sql: Sql; url: string }, id: string, news: News = "changed") {
  const body = `${id} ${news}`;
  const reply = await fetch(`${url}/functions/v1/payment-notification`, {
    method: "POST",
    headers: { [SIGNATURE_HEADER]: (await sign(sql, id, body)) ?? "" },
    body,
  });
  if (!reply.ok) throw new Error(`The payment notification was refused: ${await reply.text()}`);
}
