import type { Mail } from "../_shared/ports/gmail.ts";
import { Refusal } from "../_shared/Refusal.ts";
import type { Context } from "../_shared/serverFunction.ts";
import { holdsSignInCode } from "../accounts/codes/signInMails.ts";
import { findMailboxes, type Mailbox, type OpenMailbox, openMailbox } from "./mailboxes.ts";

/** A thread as Gmail has it now, with the bodies that are never stored. */
export type OpenThread = { mailbox: OpenMailbox; gmailThreadId: string; mails: Mail[] };

export const noSuchMail = () => new Refusal("NOT_FOUND", "This email no longer exists.");

/**
 * A thread's mails, but not the words of those that sign in here: with a code, whoever finds a device still signed in
 * could open a session of their own and set a new password.
 */
export async function readMails({ port }: Context, { accessToken }: OpenMailbox, gmailThreadId: string) {
  const mails = await port("gmail").readThread({ accessToken, threadId: gmailThreadId });
  return mails.map((mail) => (holdsSignInCode(mail.text) ? { ...mail, text: "", shown: null } : mail));
}

/** Reads one of the user's threads. A run over many mails gives an `open` that opens each mailbox once. */
export async function openThread(
  context: Context,
  userId: string,
  threadId: string,
  open = (mailbox: Mailbox) => openMailbox(context, mailbox),
): Promise<OpenThread> {
  const { sql } = context;
  await sql`select private.refuse_if_held(${userId})`;
  const [thread] = await sql<{ mailbox_id: string | null; gmail_thread_id: string }[]>`
    select mailbox_id, gmail_thread_id from email_threads where id = ${threadId} and user_id = ${userId}`;
  if (!thread) throw noSuchMail();
  const closed = (await findMailboxes(sql, userId)).find(({ id }) => id === thread.mailbox_id);
  if (!closed) throw new Refusal("mailbox_disconnected");

  const mailbox = await open(closed);
  const mails = await readMails(context, mailbox, thread.gmail_thread_id);
  return { mailbox, gmailThreadId: thread.gmail_thread_id, mails };
}
