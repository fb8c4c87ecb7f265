import assert from "node:assert/strict";
import { APP_ACCOUNT, type MessengerPlatform } from "../../../supabase/functions/_shared/ports/messenger.ts";
import { linkMessenger } from "../../../supabase/seed/messaging/chatCards.ts";
import { sentReplies } from "../../stand-ins/messenger.ts";
import { backend, sql } from "../backend.ts";

async function deliverByPage(message: Record<string, string>) {
  const reply = await fetch(`${backend.url}/outbox/messengers/message`, {
    method: "POST",
    headers: { origin: new URL(backend.url).origin },
    body: new URLSearchParams(message),
    redirect: "manual",
  });
  assert.equal(reply.status, 303);
}

/** Someone writes to the app's own account on a messenger. */
export const sendBindingCode = (platform: MessengerPlatform, contact: string, text: string) =>
  deliverByPage({ platform, account: APP_ACCOUNT, contact, text });

/** Links the user's account on a messenger, and gives the outside world's side of it. */
export async function linkAccount(user: { id: string }, platform: MessengerPlatform) {
  const account = await linkMessenger(sql, user.id, platform);
  return {
    account,

    /** A contact writes, through the stand-in's page. A repeated `id` is a repeated delivery. */
    receive: (contact: string, text: string, id?: string) =>
      deliverByPage({ platform, account, contact, text, ...(id && { id }) }),

    /** What reached the contacts, newest first, such as "U1: Hello". */
    sent: async () => (await sentReplies(sql, account)).map(({ contact, text }) => `${contact}: ${text}`),
  };
}
