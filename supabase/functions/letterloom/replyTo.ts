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

/** The answers to a mail, from whichever program and device. Nobody writes to the machine behind a notice. */
export function answersTo(mails: Mail[], answered: Mail) {
  const recipient = recipientOf(answered);
  const isReached = ({ to, cc }: Mail) => recipient !== null && [...to, ...cc].includes(recipient);
  return mails
    .slice(mails.indexOf(answered) + 1)
    .filter((mail) => mail.isOutgoing && (answered.isAutoReply || isReached(mail)));
}

/** Who has answered a mail. */
export function answererOf(mails: Mail[], answered: Mail) {
  const answers = answersTo(mails, answered);
  if (answers.length === 0) return null;
  return answers.every(({ isAutomatic }) => isAutomatic) ? "delegate" : "owner";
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
