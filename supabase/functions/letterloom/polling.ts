import { z } from "zod";
import type { Mail } from "../_shared/ports/gmail.ts";
import { withinRateLimit } from "../_shared/rateLimit.ts";
import { type Context, jobFunction, userFunction } from "../_shared/serverFunction.ts";
import { classify, firstGuess } from "./classification.ts";
import { runDelegate } from "./delegate.ts";
import {
  findMailboxes,
  type Mailbox,
  type OpenMailbox,
  openMailbox,
  revokeUnboundTokens,
} from "./mailboxes.ts";
import { pushMail, releaseHeldMail } from "./pushes.ts";
import { storeClassification, storeThread } from "./threads.ts";

const DAILY_SUMMARIES = { calls: 200, seconds: 86_400 };
/** A hosted function is stopped after 150 s. The mailboxes that are left come first in the next run. */
const SYNC_MS = 100_000;

const warnOf = (step: string) => (error: unknown) => console.warn(`[letterloom] ${step} failed:`, error);

/** Null once the user's summaries of the day are used up. */
async function summarise({ sql, port }: Context, mailbox: Mailbox, mails: Mail[], newest: Mail) {
  if (!(await withinRateLimit(sql, `mail-summaries:${mailbox.user_id}`, DAILY_SUMMARIES))) return null;
  return classify(port("languageModel"), mails, newest, mailbox.language);
}

/** Gives the number of new mails. Of two polls at once, only the one that stores a mail acts on it. */
async function pullThread(context: Context, mailbox: OpenMailbox, gmailThreadId: string) {
  const { sql, port } = context;
  const mails = await port("gmail").readThread({ accessToken: mailbox.accessToken, threadId: gmailThreadId });
  const [first, ...later] = mails;
  if (!first) return 0;

  const { threadId, added } = await sql.begin((tx) =>
    storeThread(tx, mailbox, gmailThreadId, [first, ...later]),
  );
  const newest = mails.findLast(({ isOutgoing }) => !isOutgoing);
  const messageId = newest && added.get(newest.id);
  if (!messageId) return added.size;

  const classification = await summarise(context, mailbox, mails, newest).catch(warnOf("summarising"));
  await storeClassification(sql, threadId, classification || firstGuess(newest));
  if (newest.receivedAt >= mailbox.bound_at) {
    await pushMail(context, messageId);
    await runDelegate(context, { mailbox, gmailThreadId, mails }).catch(warnOf("the delegate's answer"));
  }
  return added.size;
}

async function pollMailbox(context: Context, closed: Mailbox) {
  const { sql, port } = context;
  await sql`update private.mailbox_tokens set polled_at = now() where mailbox_id = ${closed.id}`;
  const mailbox = await openMailbox(context, closed);
  const { threadIds, cursor } = await port("gmail").listNewMail({
    accessToken: mailbox.accessToken,
    cursor: mailbox.sync_cursor,
  });

  let added = 0;
  for (const threadId of threadIds) added += await pullThread(context, mailbox, threadId);
  // Only now, so that a poll which fails midway is repeated.
  await sql`update private.mailbox_tokens set sync_cursor = ${cursor} where mailbox_id = ${mailbox.id}`;
  return added;
}

export const gmailPollInbox = userFunction({
  name: "gmail-poll-inbox",
  input: z.object({}),
  rateLimit: { calls: 20, seconds: 60 },
  async handle(call) {
    const mailboxes = await findMailboxes(call.sql, call.user.id);
    const polls = mailboxes.map((mailbox) => pollMailbox(call, mailbox));
    // Every mailbox is finished before the failure of one is told.
    await Promise.allSettled(polls);
    return { new_mails: (await Promise.all(polls)).reduce((sum, added) => sum + added, 0) };
  },
});

export const gmailSync = jobFunction({
  name: "gmail-sync",
  async run(context) {
    const deadline = Date.now() + SYNC_MS;
    await revokeUnboundTokens(context);
    await releaseHeldMail(context);
    for (const mailbox of await findMailboxes(context.sql)) {
      if (Date.now() > deadline) return;
      await pollMailbox(context, mailbox).catch(warnOf(`polling mailbox ${mailbox.id}`));
    }
  },
});
