import type { ISql, Sql } from "postgres";
import type { Mail } from "../_shared/ports/gmail.ts";
import type { DelegateTerms } from "./delegateRules.ts";
import type { Mailbox } from "./mailboxes.ts";

export type Stage = "summary" | "card" | "answer" | "sending";

/** A mail that this run has claimed, at the stage where its work goes on. */
export type Work = {
  message_id: string;
  user_id: string;
  stage: Stage;
  tries: number;
  failures: number;
  is_news: boolean;
  thread_id: string;
  gmail_message_id: string;
  from_addr: string;
};

/** A hosted function is stopped after 150 s, so a run without a sign of life for longer has died. */
const CLAIM = "3 minutes";
const LONGEST_REST_MINUTES = 15;
/** Read mail waits for everybody's unread mail. */
const READ_MAIL_WAITS_S = 3600;

/** Notes that a stored mail is to be worked on. `place` counts from the newest mail that came with it. */
export async function enqueue(
  sql: ISql,
  mailbox: Pick<Mailbox, "user_id" | "bound_at">,
  { id, mail, place }: { id: string; mail: Mail; place: number },
) {
  const seconds = place + (mail.isUnread ? 0 : READ_MAIL_WAITS_S);
  await sql`
    insert into email_work (message_id, user_id, is_news, turn)
    values (${id}, ${mailbox.user_id}, ${mail.receivedAt >= mailbox.bound_at}, now() + make_interval(secs => ${seconds}))`;
}

/**
 * Notes the threads that still await a summary. Their mails lost their place when the mailbox was unbound, and are no
 * news to the one that is bound again.
 */
export const enqueueUnsummarised = (sql: ISql, { id }: Pick<Mailbox, "id">) => sql`
  insert into email_work (message_id, user_id, is_news, turn)
  select mail.id, mail.user_id, false, now() + make_interval(secs => ${READ_MAIL_WAITS_S})
  from email_threads thread join email_messages mail on mail.thread_id = thread.id and gmail_message_id = head_id
  where thread.mailbox_id = ${id} and ai_summary is null
  on conflict do nothing`;

/** Takes the next mails, of one user or of all. One that has failed lets the others go first. */
export const claimWork = (sql: Sql, userId: string | null, count: number) => sql<Work[]>`
  with next as materialized (
    select message_id from email_work
    where free_at < now() and private.held_since(user_id) is null ${userId ? sql`and user_id = ${userId}` : sql``}
    order by failures > 0, turn limit ${count}
    for update skip locked
  )
  update email_work work set free_at = now() + ${CLAIM}::interval, tries = tries + 1
  from next join email_messages mail on mail.id = next.message_id
  where work.message_id = next.message_id
  returning work.message_id, work.user_id, work.stage, work.tries, work.failures, work.is_news,
    mail.thread_id, mail.gmail_message_id, mail.from_addr`;

/** A held account's mail waits, also the mails that a run had claimed before. */
const isClaimed = (sql: ISql, { message_id, stage, tries }: Work) => sql`
  message_id = ${message_id} and stage = ${stage} and tries = ${tries} and private.held_since(user_id) is null`;

/**
 * A sign of life, which in the same moment asks the owner's permission to answer the mail. Null when they have taken it
 * back, or another run has taken the mail over.
 */
export async function claimAnswer(sql: Sql, work: Work): Promise<DelegateTerms | null> {
  const [terms] = await sql<DelegateTerms[]>`
    with claimed as (
      update email_work set free_at = now() + ${CLAIM}::interval where ${isClaimed(sql, work)} returning message_id
    )
    select terms.* from claimed, private.delegate_terms(message_id) as terms`;
  return terms ?? null;
}

/** For how long a stage that failed rests. At random, since an outage fails many mails at once. */
const restMinutes = ({ failures }: Work) =>
  Math.min(2 ** failures, LONGEST_REST_MINUTES) * (0.5 + Math.random() / 2);

/**
 * Ends a stage together with whatever `act` writes, which gives the next stage, or null for a finished mail, or "later"
 * to have this one tried again. Null too when another run has taken the mail over; then nothing is written.
 */
export function endStage(
  sql: Sql,
  work: Work,
  act: (tx: ISql) => Promise<Stage | "later" | null>,
): Promise<Work | null> {
  return sql.begin(async (tx) => {
    const { count } = await tx`select from email_work where ${isClaimed(tx, work)} for update`;
    if (count === 0) return null;
    const stage = await act(tx);
    if (!stage) {
      await tx`delete from email_work where message_id = ${work.message_id}`;
      return null;
    }
    if (stage === "later") {
      await tx`
        update email_work set failures = failures + 1, free_at = now() + make_interval(secs => ${60 * restMinutes(work)})
        where message_id = ${work.message_id}`;
      return null;
    }
    await tx`
      update email_work set stage = ${stage}, tries = 1, failures = 0, free_at = now() + ${CLAIM}::interval
      where message_id = ${work.message_id}`;
    return { ...work, stage, tries: 1, failures: 0 };
  });
}
