import type { ISql } from "postgres";
import { bareAddress } from "../_shared/catalogues/bareAddress.ts";
import { clipText } from "../_shared/clipText.ts";
import type { Mail } from "../_shared/ports/gmail.ts";
import { Refusal } from "../_shared/Refusal.ts";
import type { Classification } from "./classification.ts";
import type { Answerer } from "./replyTo.ts";

const MOST_ADDRESSES = 30;

/** A stranger's text as one line that the database takes. */
export const oneLine = (text: string, length: number) =>
  clipText(text.replace(/[\s\0]+/g, " ").trim(), length);

export const snippetOf = ({ text }: Mail) => oneLine(text, 200);

/**
 * Stores what is not stored yet, and gives the row ids of just those mails, by Gmail's id. Refuses once the mailbox is
 * unbound, also by somebody who does so at this moment.
 */
export async function storeThread(
  sql: ISql,
  mailbox: { id: string; user_id: string },
  gmailThreadId: string,
  mails: [Mail, ...Mail[]],
) {
  const { count } = await sql`select from user_external_accounts where id = ${mailbox.id} for key share`;
  if (count === 0) throw new Refusal("mailbox_disconnected");
  const addresses = mails.flatMap(({ from, to }) => [bareAddress(from) ?? [], to].flat());
  const [{ id: threadId }] = await sql<[{ id: string }]>`
    insert into email_threads ${sql({
      user_id: mailbox.user_id,
      mailbox_id: mailbox.id,
      gmail_thread_id: gmailThreadId,
      subject: oneLine(mails[0].subject, 500),
      participants: [...new Set(addresses)].slice(0, MOST_ADDRESSES),
      last_message_at: new Date(Math.max(...mails.map(({ receivedAt }) => receivedAt.getTime()))),
    })}
    on conflict (user_id, gmail_thread_id) do update set
      mailbox_id = excluded.mailbox_id, participants = excluded.participants, last_message_at = excluded.last_message_at
    returning id`;

  const rows = mails.map((mail) => ({
    user_id: mailbox.user_id,
    thread_id: threadId,
    gmail_message_id: mail.id,
    gmail_thread_id: gmailThreadId,
    // An overlong name must not push the address out.
    from_addr: oneLine(mail.from.length > 500 ? (bareAddress(mail.from) ?? "") : mail.from, 500),
    to_addrs: mail.to.slice(0, MOST_ADDRESSES),
    subject: oneLine(mail.subject, 500),
    snippet: snippetOf(mail),
    received_at: mail.receivedAt,
    is_unread: mail.isUnread && !mail.isOutgoing,
    is_outgoing: mail.isOutgoing,
  }));
  const added = await sql<{ id: string; gmail_message_id: string }[]>`
    insert into email_messages ${sql(rows)} on conflict do nothing returning id, gmail_message_id`;
  return { threadId, added: new Map(added.map((row) => [row.gmail_message_id, row.id])) };
}

/** A new mail that stands for the thread is named as its head. */
export async function storeClassification(
  sql: ISql,
  threadId: string,
  classification: Classification & { head_id?: string },
) {
  await sql`update email_threads set ${sql(classification)} where id = ${threadId}`;
}

/** Who has answered a mail; null for a new one. Only the thread's head is noted. */
export async function noteAnswer(
  sql: ISql,
  { thread_id, gmail_message_id }: { thread_id: string; gmail_message_id: string },
  answeredBy: Answerer | null,
) {
  await sql`select private.note_mail_answer(${thread_id}, ${gmail_message_id}, ${answeredBy})`;
}
