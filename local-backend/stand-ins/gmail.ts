import type { ISql } from "postgres";
import {
  FIRST_PULL_THREADS,
  type GmailPort,
  type Mail,
} from "../../supabase/functions/_shared/ports/gmail.ts";
import { VendorRefusal } from "../../supabase/functions/_shared/ports/VendorRefusal.ts";
import { record } from "./records.ts";

export type Delivery = Pick<Mail, "from" | "subject" | "text"> &
  Partial<
    Pick<Mail, "cc" | "replyTo" | "shown" | "receivedAt" | "isUnread" | "isOutgoing" | "isAutomatic">
  > & {
    /** The address of the stand-in's mailbox. */
    mailbox: string;
    to?: string;
    threadId?: string;
  };

/** Puts a mail into a mailbox, and gives its thread's id. */
export async function deliverMail(sql: ISql, mail: Delivery) {
  const threadId = mail.threadId ?? crypto.randomUUID();
  await sql`
    insert into stand_ins.gmail_mails ${sql({
      mailbox: mail.mailbox,
      thread_id: threadId,
      sender: mail.from,
      recipient: mail.to ?? mail.mailbox,
      cc: mail.cc ?? [],
      reply_to: mail.replyTo ?? [],
      subject: mail.subject,
      text: mail.text,
      shown: mail.shown === undefined ? mail.text : mail.shown,
      received_at: mail.receivedAt ?? new Date(),
      is_unread: mail.isUnread ?? !mail.isOutgoing,
      is_outgoing: mail.isOutgoing ?? false,
      is_automatic: mail.isAutomatic ?? false,
    })}`;
  return threadId;
}

/** What "Allow" does: gives the code that the app exchanges. */
export async function allowAccess(sql: ISql, mailbox: string) {
  const [{ code }] = await sql<[{ code: string }]>`
    insert into stand_ins.gmail_grants (mailbox) values (${mailbox.toLowerCase()}) returning code`;
  return code;
}

export const sentMails = (sql: ISql, mailbox?: string) => sql<
  { mailbox: string; to: string; subject: string; text: string; threadId: string }[]
>`
  select mailbox, recipient as to, subject, text, thread_id as "threadId" from stand_ins.gmail_mails
  where is_outgoing and mailbox = coalesce(${mailbox ?? null}, mailbox) order by id desc limit 20`;

/** Mailboxes that live in the local database. An access token is simply the mailbox's address. */
export function gmailStandIn(sql: ISql, url: string): GmailPort {
  return {
    tokenKey: "stand-in",

    consentUrl: (request) => `${url}/outbox/gmail/consent?${new URLSearchParams(request)}`,

    async exchangeCode({ code }) {
      const [grant] = await sql<{ address: string; refreshToken: string }[]>`
        update stand_ins.gmail_grants set code = null where code = ${code}
        returning mailbox as address, refresh_token as "refreshToken"`;
      return grant ?? null;
    },

    async refresh(refreshToken) {
      const [grant] = await sql<{ mailbox: string }[]>`
        select mailbox from stand_ins.gmail_grants where refresh_token = ${refreshToken}`;
      return grant?.mailbox ?? null;
    },

    async revoke(refreshToken) {
      await sql`delete from stand_ins.gmail_grants where refresh_token = ${refreshToken}`;
    },

    async listNewMail({ accessToken, cursor }) {
      const threads = await sql<{ id: string; newest: string }[]>`
        select thread_id as id, max(id) as newest from stand_ins.gmail_mails
        where mailbox = ${accessToken} and id > ${cursor ?? 0}
        group by thread_id order by newest desc limit ${cursor ? null : FIRST_PULL_THREADS}`;
      return {
        threadIds: threads.map(({ id }) => id),
        cursor: threads[0]?.newest ?? cursor ?? "0",
      };
    },

    readThread: ({ accessToken, threadId }) => sql<Mail[]>`
      select id::text, sender as from, array[recipient] as to, cc, reply_to as "replyTo", subject, text, shown,
        received_at as "receivedAt",
        is_unread as "isUnread", is_outgoing as "isOutgoing", is_automatic as "isAutomatic", is_automatic as "isAutoReply",
        format('<%s@stand-in.invalid>', id) as reference
      from stand_ins.gmail_mails mail where mailbox = ${accessToken} and thread_id = ${threadId} order by mail.id`,

    async sendReply(reply) {
      await record(sql, "gmail", reply);
      if (reply.text.includes("[fail]"))
        throw new VendorRefusal("UPSTREAM_ERROR", "The stand-in was told to fail.");
      await deliverMail(sql, {
        ...reply,
        mailbox: reply.accessToken,
        from: reply.accessToken,
        isOutgoing: true,
      });
    },
  };
}
