import { z } from "zod";
import { Refusal } from "../_shared/Refusal.ts";
import { type Context, jobFunction, userFunction } from "../_shared/serverFunction.ts";
import { sideBySide, takeFrom } from "../_shared/sideBySide.ts";
import { firstGuess } from "./classification.ts";
import {
  claimMailboxes,
  findMailboxes,
  type Mailbox,
  type OpenMailbox,
  openMailbox,
  revokeUnboundTokens,
} from "./mailboxes.ts";
import { workOnMails } from "./mailWork.ts";
import { readMails } from "./openThread.ts";
import { releaseHeldMail } from "./pushes.ts";
import { answererOf, headOf } from "./replyTo.ts";
import { noteAnswer, storeClassification, storeThread } from "./threads.ts";
import { enqueue, enqueueUnsummarised } from "./workQueue.ts";

/** A hosted function is stopped after 150 s. What is left, the next run takes up. */
const RUN_MS = 100_000;
const MAILBOXES_AT_ONCE = 10;
/** Gmail gives a user some 25 threads a second. */
const THREADS_AT_ONCE = 5;

/** About eight hours of syncs. After that the mailbox goes on without the thread. */
const MOST_FAILURES = 100;

const deadlineOfRun = () => Date.now() + RUN_MS;

/** Stores a thread's new mails, and gives their number. `place` counts from the newest thread. */
async function pullThread(context: Context, mailbox: OpenMailbox, gmailThreadId: string, place: number) {
  const mails = await readMails(context, mailbox, gmailThreadId);
  const [first, ...later] = mails;
  if (!first) return 0;
  const head = headOf(mails);

  return context.sql.begin(async (tx) => {
    const { threadId, added } = await storeThread(tx, mailbox, gmailThreadId, [first, ...later]);
    const messageId = head && added.get(head.id);
    // Of two polls at once, only the one that stores a mail has it worked on.
    if (messageId) {
      await storeClassification(tx, threadId, { ...firstGuess(head), head_id: head.id });
      await enqueue(tx, mailbox, { id: messageId, mail: head, place });
    }
    if (head) {
      const mail = { thread_id: threadId, gmail_message_id: head.id };
      const answerer = await answererOf(tx, threadId, mails, head);
      // What looks like the delegate's may be Gmail's own notice of absence.
      const answeredBy = answerer === "delegate" ? null : answerer;
      if (messageId || answeredBy) await noteAnswer(tx, mail, answeredBy);
    }
    return added.size;
  });
}

/** Whether a thread has failed time and again while others could be read. It would hold up all later mail. */
async function isHopeless({ sql }: Context, mailbox: OpenMailbox, gmailThreadId: string) {
  const limit = { [`mail-thread:${mailbox.id}:${gmailThreadId}`]: MOST_FAILURES };
  const [{ within }] = await sql<[{ within: boolean }]>`
    select private.count_within(${sql.json(limit)}, '1 day', 1) as within`;
  if (!within) console.warn(`[letterloom] thread ${gmailThreadId} is passed over`);
  return !within;
}

async function pullThreads(context: Context, mailbox: OpenMailbox, threadIds: string[], deadline: number) {
  const added: number[] = [];
  const failed: string[] = [];
  await sideBySide({
    atOnce: THREADS_AT_ONCE,
    take: takeFrom(threadIds.entries()),
    run: async ([place, threadId]) => {
      try {
        added.push(await pullThread(context, mailbox, threadId, place));
      } catch (error) {
        failed.push(threadId);
        throw error;
      }
    },
    deadline,
  });
  let done = added.length;
  // If none can be read, the fault is hardly theirs, and passing over them would lose a whole outage's mail.
  if (done > 0) for (const threadId of failed) if (await isHopeless(context, mailbox, threadId)) done++;
  if (done < threadIds.length) throw new Refusal("UPSTREAM_ERROR", "Not all mail could be read.");
  return added.reduce((sum, mails) => sum + mails, 0);
}

/** Stores the mailbox's new mail, and gives its number. */
async function pollMailbox(context: Context, closed: Mailbox, deadline: number) {
  const { sql, port } = context;
  const mailbox = await openMailbox(context, closed);
  let cursor = mailbox.sync_cursor;
  let added = 0;
  while (Date.now() < deadline) {
    const page = await port("gmail").listNewMail({ accessToken: mailbox.accessToken, cursor });
    added += await pullThreads(context, mailbox, page.threadIds, deadline);
    if (!cursor) await enqueueUnsummarised(sql, mailbox);
    cursor = page.cursor;
    // Only now, so that a page which fails midway is repeated.
    await sql`update private.mailbox_tokens set sync_cursor = ${cursor} where mailbox_id = ${mailbox.id}`;
    if (page.threadIds.length === 0) break;
  }
  return added;
}

/** A device may name one that is unknown here. */
function isTimeZone(timeZone: string) {
  try {
    return Boolean(new Intl.DateTimeFormat("en", { timeZone }));
  } catch {
    return false;
  }
}

/** Answers as soon as the new mails are stored, and then works on them. */
export const gmailPollInbox = userFunction({
  name: "gmail-poll-inbox",
  input: z.object({ time_zone: z.string().max(64).optional() }),
  rateLimit: { calls: 20, seconds: 60 },
  async handle(call) {
    const { sql, user, input } = call;
    const deadline = deadlineOfRun();
    const mailboxes = await findMailboxes(sql, user.id);
    if (input.time_zone && isTimeZone(input.time_zone))
      await sql`
        update private.mailbox_tokens set time_zone = ${input.time_zone}
        where mailbox_id = any(${mailboxes.map(({ id }) => id)})`;
    const polls = mailboxes.map((mailbox) => pollMailbox(call, mailbox, deadline));
    // Every mailbox is finished before the failure of one is told.
    await Promise.allSettled(polls);
    call.afterReply(workOnMails(call, { userId: user.id, deadline }));
    return { new_mails: (await Promise.all(polls)).reduce((sum, added) => sum + added, 0) };
  },
});

/** Polls every mailbox once, shared with the runs that were called with this one, and works on what comes. */
export const gmailSync = jobFunction({
  name: "gmail-sync",
  async run(context) {
    const { sql } = context;
    const deadline = deadlineOfRun();
    const [{ began }] = await sql<[{ began: Date }]>`
      select coalesce(called_at, now()) as began from private.jobs where name = 'gmail-sync'`;
    const polling = sideBySide({
      atOnce: MAILBOXES_AT_ONCE,
      take: (room) => claimMailboxes(sql, began, room),
      run: (mailbox) =>
        pollMailbox(context, mailbox, deadline).catch((error) =>
          console.warn(`[gmail-sync] polling mailbox ${mailbox.id} failed:`, error),
        ),
      deadline,
    });
    await Promise.all([
      polling,
      workOnMails(context, { deadline, source: polling }),
      revokeUnboundTokens(context, deadline),
      releaseHeldMail(context, deadline),
    ]);
  },
});

/** Takes up what a run has left behind, long before the next sync. */
export const gmailWork = jobFunction({
  name: "gmail-work",
  run: (context) => workOnMails(context, { deadline: deadlineOfRun() }),
});
