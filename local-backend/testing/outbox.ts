import { setTimeout as sleep } from "node:timers/promises";
import { sentMessages } from "../stand-ins/sentMessages.ts";
import { sql } from "./backend.ts";

const WAIT_MS = 10_000;

/** Everything sent to an address or a phone number so far, newest first. */
export const messagesTo = (recipient: string) => sentMessages(sql, recipient);

/** The newest mail or text message to the recipient. Waits until there are `count`, as a click sends in its own time. */
export async function latestMessage(recipient: string, { count = 1 } = {}) {
  for (const deadline = Date.now() + WAIT_MS; Date.now() < deadline; await sleep(50)) {
    const messages = await messagesTo(recipient);
    if (messages[0] && messages.length >= count) return { link: "", code: "", ...messages[0] };
  }
  throw new Error(`Message ${count} to ${recipient} was never sent`);
}

/** Moves the recipient's codes and links into the past: beyond the wait between two mails, or their lifetime. */
export async function ageMessages(recipient: string, seconds: number) {
  const age = sql`make_interval(secs => ${seconds})`;
  await sql`
    update auth.challenges set sent_at = sent_at - ${age}, expires_at = expires_at - ${age}
    where user_id in (select id from auth.users where email = lower(${recipient}) or phone = ltrim(${recipient}, '+'))`;
}
