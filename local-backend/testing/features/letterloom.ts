import { randomUUID } from "node:crypto";
import { delay } from "../../../supabase/functions/_shared/delay.ts";
import { allowAccess, type Delivery, deliverMail, sentMails } from "../../stand-ins/gmail.ts";
import { sql } from "../backend.ts";
import { callFunction } from "../functions.ts";
import { createUser, passIdentityCheck, type TestUser } from "../users.ts";

export const newMailboxAddress = () => `box-${randomUUID().slice(0, 8)}@gmail.example`;

/** Begins a consent, and gives its state. */
export async function startConsent(user: TestUser) {
  const { body } = await callFunction(user.client, "gmail-oauth-start");
  return new URL(body.url).searchParams.get("state");
}

export async function finishConsent(user: TestUser, state: string | null, address: string): Promise<string> {
  const code = await allowAccess(sql, address);
  return (await callFunction(user.client, "gmail-oauth-callback", { state, code })).body.result;
}

/** A user with a bound mailbox of the stand-in; a new one unless given. */
export async function createMailUser(given?: TestUser) {
  const user = await passIdentityCheck(given ?? (await createUser()));
  const address = newMailboxAddress();
  await finishConsent(user, await startConsent(user), address);

  /** By default a personal mail that asks for something, which is pushed at any hour. */
  const deliver = (mail: Partial<Delivery> = {}) =>
    deliverMail(sql, {
      mailbox: address,
      from: "Bob <bob@gmail.com>",
      subject: "Lunch",
      text: "Noon?",
      ...mail,
    });

  /** Pulls new mail, and waits until the work on it is done. */
  async function poll() {
    const reply = await callFunction(user.client, "gmail-poll-inbox");
    while ((await sql`select 1 from email_work where user_id = ${user.id}`).length > 0) await delay(50);
    return reply;
  }

  /** Delivers and pulls a mail, and gives the id of its `email_threads` row. */
  async function receive(mail?: Partial<Delivery>) {
    const gmailThreadId = await deliver(mail);
    await poll();
    const [{ id }] = await sql<[{ id: string }]>`
      select id from email_threads where user_id = ${user.id} and gmail_thread_id = ${gmailThreadId}`;
    return id;
  }

  return { ...user, address, deliver, poll, receive, sent: async () => [...(await sentMails(sql, address))] };
}
