import { bareAddress, type Reply } from "../_shared/ports/gmail.ts";
import { Refusal } from "../_shared/Refusal.ts";
import type { OpenThread } from "./openThread.ts";
import { oneLine } from "./threads.ts";

/** A reply to the sender of the newest incoming mail, whatever the text or the mail itself asks for. */
export function replyTo({ mailbox, gmailThreadId, mails }: OpenThread, text: string): Reply {
  const mail = mails.findLast(({ isOutgoing }) => !isOutgoing);
  const to = mail && bareAddress(mail.from);
  if (!to) throw new Refusal("no_recipient");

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
