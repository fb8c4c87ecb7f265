import { Refusal } from "../_shared/Refusal.ts";
import type { Context } from "../_shared/serverFunction.ts";
import { sideBySide } from "../_shared/sideBySide.ts";
import { count, uncount, uncountSender } from "./allowances.ts";
import { classify } from "./classification.ts";
import { answerMail, mayAnswer } from "./delegate.ts";
import { type Mailbox, type OpenMailbox, openMailbox } from "./mailboxes.ts";
import { mayPass } from "./mayPass.ts";
import { type OpenThread, openThread } from "./openThread.ts";
import { pushMail } from "./pushes.ts";
import { headOf } from "./replyTo.ts";
import { noteAnswer, storeClassification } from "./threads.ts";
import { claimWork, endStage, type Stage, type Work } from "./workQueue.ts";

/** Calls to the language model at once, in one run. */
const MAILS_AT_ONCE = 30;
/** A mail over which so many runs died does not take down more. */
const MOST_DEATHS = 3;
/** About a day's. After that the first guess stands, and the user answers. */
const MOST_FAILURES = 100;

/** What a stage works with. `read` gives the mail's thread as Gmail has it now. */
type Desk = { context: Context; work: Work; read(): Promise<OpenThread> };

/** Each stage does its work, and gives the mail at its next stage, if there is one. */
const STAGES: Record<Stage, (desk: Desk) => Promise<Work | null>> = {
  async summary({ context: { sql, port }, work, read }) {
    // Once for a mail, however often the model fails or a run dies.
    const isWithin = work.tries > 1 || (await count(sql, work));
    if (!isWithin) return endStage(sql, work, async () => stageAfter(work));

    const { mails, mailbox } = await read();
    const head = headOf(mails);
    // Another mail stands for the thread by now.
    if (head?.id !== work.gmail_message_id) return leave(sql, work, null);
    const found = await classify(port("languageModel"), mails, head, mailbox);
    return endStage(sql, work, async (tx) => {
      await storeClassification(tx, work.thread_id, found);
      return stageAfter(work);
    });
  },

  card: ({ context: { sql, settings }, work }) =>
    endStage(sql, work, async (tx) => {
      await pushMail({ sql: tx, settings }, work.message_id);
      return stageAfter(work);
    }),

  async answer({ context: { sql }, work, read }) {
    const isAllowed = await mayAnswer(sql, work, await read());
    return endStage(sql, work, async (tx) =>
      isAllowed && (await count(tx, { ...work, stage: "sending" })) ? "sending" : null,
    );
  },

  async sending({ context, work, read }) {
    const outcome = await answerMail(context, work, read);
    if (outcome === "dropped") return leave(context.sql, work, null);
    return endStage(context.sql, work, async (tx) => {
      if (outcome === "held") await uncountSender(tx, work);
      else await noteAnswer(tx, work, "delegate");
      return null;
    });
  },
};

function stageAfter({ stage, is_news }: Work): Stage | null {
  if (stage === "summary") return is_news ? "card" : null;
  return stage === "card" ? "answer" : null;
}

/** Ends a stage that came to nothing, and so uses up nothing. */
const leave = (sql: Context["sql"], work: Work, next: Stage | null) =>
  endStage(sql, work, async (tx) => {
    await uncount(tx, work);
    return next;
  });

/** Has a failed stage tried again. The mail's card does not wait for that, and gets its summary later. */
const tryLater = ({ sql, settings }: Context, work: Work) =>
  endStage(sql, work, async (tx) => {
    if (work.stage === "summary" && work.is_news && work.failures === 0) {
      await pushMail({ sql: tx, settings }, work.message_id);
    }
    return "later";
  });

async function finishMail(context: Context, claimed: Work, open: (mailbox: Mailbox) => Promise<OpenMailbox>) {
  for (let work: Work | null = claimed; work; ) {
    const current: Work = work;
    const { stage, tries, failures, user_id, thread_id } = current;
    const read = () => openThread(context, user_id, thread_id, open);
    try {
      if (tries - 1 - failures >= MOST_DEATHS) throw new Refusal("given_up");
      work = await STAGES[stage]({ context, work: current, read });
    } catch (error) {
      console.warn(`[letterloom] the ${stage} of a mail failed:`, error);
      if (mayPass(error) && failures < MOST_FAILURES) return tryLater(context, current);
      work = await leave(context.sql, current, stageAfter(current));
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
