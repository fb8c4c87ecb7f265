import { Refusal } from "../_shared/Refusal.ts";
import { withinRateLimit } from "../_shared/rateLimit.ts";
import type { Context } from "../_shared/serverFunction.ts";
import { sideBySide } from "../_shared/sideBySide.ts";
import { classify } from "./classification.ts";
import { countAnswer, mayDelegate, writeAnswer } from "./delegate.ts";
import { type Mailbox, type OpenMailbox, openMailbox } from "./mailboxes.ts";
import { type OpenThread, openThread } from "./openThread.ts";
import { pushMail } from "./pushes.ts";
import { storeClassification } from "./threads.ts";
import { claimWork, endStage, giveBack, keepClaim, type Stage, type Work } from "./workQueue.ts";

/** Calls to the language model at once, in one run. */
const MAILS_AT_ONCE = 30;
const DAILY_SUMMARIES = { calls: 200, seconds: 86_400 };
/** A stage that failed so often is left out: the first guess stands, or the user answers. */
const MOST_TRIES = 3;

/** What a stage works with. `read` gives the mail's thread; null once a newer mail stands for the thread. */
type Desk = { context: Context; work: Work; read(): Promise<OpenThread | null> };

/** Each stage does its work, and gives the mail at its next stage, if there is one. */
const STAGES: Record<Stage, (desk: Desk) => Promise<Work | null>> = {
  async summary({ context, work, read }) {
    const { sql, port } = context;
    const thread = await read();
    const newest = thread?.mails.findLast(({ isOutgoing }) => !isOutgoing);
    if (!thread || !newest) return endStage(sql, work, async () => null);

    const isWithin = await withinRateLimit(sql, `mail-summaries:${work.user_id}`, DAILY_SUMMARIES);
    const found =
      isWithin && (await classify(port("languageModel"), thread.mails, newest, thread.mailbox.language));
    return endStage(sql, work, async (tx) => {
      if (found) await storeClassification(tx, work.thread_id, found);
      return stageAfter(work);
    });
  },

  card: ({ context: { sql, settings }, work }) =>
    endStage(sql, work, async (tx) => {
      await pushMail({ sql: tx, settings }, work.message_id);
      return stageAfter(work);
    }),

  async answer({ context: { sql }, work, read }) {
    const thread = await read();
    const isAllowed = thread !== null && (await mayDelegate(sql, thread));
    return endStage(sql, work, async (tx) =>
      isAllowed && (await countAnswer(tx, thread)) ? "sending" : null,
    );
  },

  // Also after a run that died here. What it sent is then the thread's last mail, which the delegate never answers.
  async sending({ context, work, read }) {
    const { sql, port } = context;
    const thread = await read();
    const answer = thread && (await mayDelegate(sql, thread)) && (await writeAnswer(context, thread));
    if (answer) {
      if (!(await keepClaim(sql, work))) return null;
      await port("gmail").sendReply(answer);
    }
    return endStage(sql, work, async () => null);
  },
};

function stageAfter({ stage, is_news }: Work): Stage | null {
  if (stage === "summary") return is_news ? "card" : null;
  return stage === "card" ? "answer" : null;
}

/** Only what may pass by itself is worth another try; a budget that is used up is not. */
const mayPass = (error: unknown) => !(error instanceof Refusal) || error.code === "UPSTREAM_ERROR";

async function finishMail(context: Context, claimed: Work, open: (mailbox: Mailbox) => Promise<OpenMailbox>) {
  for (let work: Work | null = claimed; work; ) {
    const current: Work = work;
    async function read() {
      const thread = await openThread(context, current.user_id, current.thread_id, open);
      const newest = thread.mails.findLast(({ isOutgoing }) => !isOutgoing);
      return newest?.id === current.gmail_message_id ? thread : null;
    }
    try {
      // A mail over which its runs die does not take down every later one.
      if (current.tries > MOST_TRIES) throw new Refusal("given_up");
      work = await STAGES[current.stage]({ context, work: current, read });
    } catch (error) {
      console.warn(`[letterloom] the ${current.stage} of a mail failed:`, error);
      if (mayPass(error) && current.tries < MOST_TRIES) return giveBack(context.sql, current);
      work = await endStage(context.sql, current, async () => stageAfter(current));
    }
  }
}

/** Finishes waiting mails, of one user or of all, until `deadline`. More may come from `source`. */
export function workOnMails(
  context: Context,
  {
    userId = null,
    deadline,
    source,
  }: { userId?: string | null; deadline: number; source?: Promise<unknown> },
) {
  const opened = new Map<string, Promise<OpenMailbox>>();
  function open(mailbox: Mailbox) {
    const known = opened.get(mailbox.id) ?? openMailbox(context, mailbox);
    opened.set(mailbox.id, known);
    return known;
  }
  return sideBySide({
    atOnce: MAILS_AT_ONCE,
    take: (room) => claimWork(context.sql, userId, room),
    run: (work) => finishMail(context, work, open),
    deadline,
    source,
  });
}
