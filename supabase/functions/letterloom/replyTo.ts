import { bareAddress, type Mail, type Reply } from "../_shared/ports/gmail.ts";
import { isFromMachine } from "./classification.ts";
import { noSuchMail, type OpenThread } from "./openThread.ts";
import { oneLine } from "./threads.ts";

/** The mail of a thread that awaits an answer: the newest, but no bounce or notice where a person has written. */
export function mailToAnswer(mails: Mail[]) {
  const incoming = mails.filter(({ isOutgoing }) => !isOutgoing);
  return incoming.findLast((mail) => !isFromMachine(mail)) ?? incoming.at(-1);
}

/** Who gets the answer to a mail: whom it names for that, as contact forms name whoever filled them in, or its sender. */
export const recipientOf = ({ from, replyTo }: Mail) => replyTo[0] ?? bareAddress(from);

/** Whether the owner has answered a mail themselves, in whichever program. */
export function hasOwnersAnswer(mails: Mail[], answered: Mail) {
  const recipient = recipientOf(answered);
  return mails
    .slice(mails.indexOf(answered) + 1)
    .some(
      ({ isOutgoing, isAutomatic, to, cc }) =>
        isOutgoing && !isAutomatic && recipient !== null && [...to, ...cc].includes(recipient),
    );
}

/** Of a thread's mails, those that whoever gets the answer to one of them has got already. */
export function knownToRecipient(mails: Mail[], answered: Mail) {
  const recipient = recipientOf(answered);
  return mails.filter(
    (mail) => mail === answered || [bareAddress(mail.from), ...mail.to, ...mail.cc].includes(recipient),
  );
}

/** The answer to one mail of the thread, whatever has come since. */
export function replyTo({ mailbox, gmailThreadId, mails }: OpenThread, mailId: string, text: string): Reply {
  const mail = mails.find(({ id }) => id === mailId);
  const to = mail && recipientOf(mail);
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
