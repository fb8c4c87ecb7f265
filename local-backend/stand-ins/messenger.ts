import { randomUUID } from "node:crypto";
import type { Sql } from "postgres";
import type { MessengerPort, MessengerText } from "../../supabase/functions/_shared/ports/messenger.ts";
import { Refusal } from "../../supabase/functions/_shared/Refusal.ts";
import { readDelivery, signedPost } from "./messengerDelivery.ts";
import { record } from "./records.ts";

/** Both sides live in this process, so the secret never leaves it. */
const secret = randomUUID();

/** A contact of this id accepts no reply, which shows how the app takes a failure. */
export const UNREACHABLE_CONTACT = "unreachable";

export function messengerStandIn(sql: Sql): MessengerPort {
  return {
    async send(message) {
      if (message.contact === UNREACHABLE_CONTACT) {
        throw new Refusal("UPSTREAM_ERROR", "The contact cannot be reached.");
      }
      await record(sql, "messenger", message);
    },
    readIncoming: (body, headers) => readDelivery(body, headers, secret),
  };
}

/** Hands the backend a contact's message, as the platform would. */
export async function deliver(url: string, message: MessengerText & { id?: string }) {
  const delivery = { ...message, id: message.id ?? randomUUID(), timestamp: Date.now() };
  const reply = await fetch(
    `${url}/functions/v1/platform-incoming-message`,
    await signedPost(delivery, secret),
  );
  if (!reply.ok) throw new Error(`The incoming message was refused: ${await reply.text()}`);
}

/** The newest replies, of every account or of one. */
export async function sentReplies(sql: Sql, account?: string) {
  const rows = await sql<{ request: MessengerText }[]>`
    select request from stand_ins.records
    where port = 'messenger' and ${account ? sql`request ->> 'account' = ${account}` : sql`true`}
    order by id desc limit 30`;
  return rows.map(({ request }) => request);
}
