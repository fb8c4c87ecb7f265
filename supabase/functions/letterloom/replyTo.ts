import type { ISql } from "postgres";
import { bareAddress } from "../_shared/catalogues/bareAddress.ts";
import type { Mail, Reply } from "../_shared/ports/gmail.ts";
import { isFromMachine } from "./classification.ts";
import { noSuchMail, type OpenThread } from "./openThread.ts";
import { oneLine } from "./threads.ts";

/**
 * The mail that stands for its thread: the newest that came in, but no notice of absence right behind another mail. One
 * that follows its owner's answer tells what became of that.
 */
export function headOf(mails: Mail[]) {
  const known = mails.slice(0, mails.findLastIndex(({ isOutgoing }) => !isOutgoing) + 1);
  const answer = known.findLastIndex(({ isOutgoing, isAutomatic }) => isOutgoing && !isAutomatic);
  const unanswered = known.slice(answer + 1).filter(({ isOutgoing }) => !isOutgoing);
  return unanswered.findLast(({ isAutoReply }) => !isAutoReply) ?? unanswered.at(-1);
}

/** The mail of a thread that awaits an answer: the newest, but no bounce or notice where a person has written. */
export function mailToAnswer(mails: Mail[]) {
  const incoming = mails.filter(({ isOutgoing }) => !isOutgoing);
  return incoming.findLast((mail) => !isFromMachine(mail)) ?? incoming.at(-1);
}

/** Who gets the answer to a mail: whom it names for that, as contact forms name whoever filled them in, or its sender. */
export const recipientOf = ({ from, replyTo }: Mail) => replyTo[0] ?? bareAddress(from);

/** "postponed" stands for an owner who has only asked for time. */
export const ANSWERERS = ["owner", "delegate", "postponed"] as const;
export type Answerer = (typeof ANSWERERS)[number];

/** Who has answered a mail of the thread, in whichever program and on whichever device. */
export async function answererOf(
  sql: ISql,
  threadId: string,
  mails: Mail[],
  answered: Mail,
): Promise<Answerer | null> {
  const recipient = recipientOf(answered);
  const isReached = ({ to, cc }: Mail) => recipient !== null && [...to, ...cc].includes(recipient);
  // Nobody writes to the machine behind a notice.
  const answers = mails
    .slice(mails.indexOf(answered) + 1)
    .filter((mail) => mail.isOutgoing && (answered.isAutoReply || isReached(mail)));
  if (answers.length === 0) return null;
  // What was drafted before this mail came answers the sender's last one: the owner may not have seen this.
  const theirs = mails.flatMap((mail) => (recipientOf(mail) === recipient ? mail.id : []));
  const since = answered.receivedAt;
  const [{ unaware, postponed }] = await sql<[{ unaware: number; postponed: number }]>`
    select
      count(*) filter (
        where created_at < ${since} and sending_at > ${since} and gmail_message_id = any(${theirs})
      )::int as unaware,
      count(*) filter (where created_at > ${since} and selected_option = 'hold')::int as postponed
    from private.email_drafts where thread_id = ${threadId} and selected_option is not null`;
  const own = answers.filter(({ isAutomatic }) => !isAutomatic).length - unaware;
  if (own > 0) return own > postponed ? "owner" : "postponed";
  return answers.some(({ isAutomatic }) => isAutomatic) ? "delegate" : null;
}

/** Of a thread's mails, those that whoever gets the answer to one of them has got already. */
export function knownToRecipient(mails: Mail[], answered: Mail) {
  const recipient = recipientOf(answered);
  return mails.filter(
    (mail) => mail === answered || [bareAddress(mail.from), ...mail.to, ...mail.cc].includes(recipient),
  );
}

/** The answer to one mail of the thread, whatever has come since. */
export function replyTo({ mailbox, gmailThreadId }: OpenThread, mail: Mail, text: string): Reply {
  const to = recipientOf(mail);
  if (!to) throw noSuchMail();
  const subject = oneLine(mail.subject, 500);
  return {
    accessToken: mailbox.accessToken,
    threadId: gmailThreadId,
    to,
    subject: /^re:/i.test(subject) ? subject : `Re: ${subject}`,
    text: mailbox.signature ? `${text}\n\n${mailbox.signature}` : text,
    inReplyTo: mail.reference,
    isAutomatic: false,
  };
}
