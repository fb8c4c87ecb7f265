import type { ISql } from "postgres";
import { digest } from "../_shared/digest.ts";
import type { Reply } from "../_shared/ports/gmail.ts";
import type { Context } from "../_shared/serverFunction.ts";
import type { DelegateRules } from "./delegateRules.ts";
import type { OpenThread } from "./openThread.ts";
import { writeReply } from "./prompts.ts";
import { replyTo } from "./replyTo.ts";

/** Senders can be made up, so the limit for each would not be enough. */
const DAILY_ANSWERS = 50;

/** Whether the owner's rules let the delegate answer the thread's newest mail. */
export async function mayDelegate(sql: ISql, { mailbox: { user_id }, mails }: OpenThread) {
  const [rules] = await sql<DelegateRules[]>`
    select enabled_at, forbidden_keywords, blacklist_contacts,
      (greatest(usd_balance - frozen_usd, 0) * wallet_threshold_pct / 100)::float8 as cap_usd,
      array(select account_email from user_external_accounts where user_id = ${user_id} and account_email is not null)
        as own_addresses
    from user_email_delegate_rules left join user_wallets using (user_id)
    where user_id = ${user_id} and enabled`;
  if (!rules) return false;
  // It brings the number words of fifty languages.
  const { mayAnswer } = await import("./delegateRules.ts");
  return mayAnswer(mails, rules);
}

/** Counts an answer to the thread's sender. False when the day's answers are used up. */
export async function countAnswer(sql: ISql, thread: OpenThread) {
  const userId = thread.mailbox.user_id;
  const limits = {
    [`delegate:${userId}`]: DAILY_ANSWERS,
    [`delegate:${userId}:${await digest(replyTo(thread, "").to)}`]: 1,
  };
  const [{ within }] = await sql<[{ within: boolean }]>`
    select private.count_within(${sql.json(limits)}, '1 day', 1) as within`;
  return within;
}

/** Null when the model leaves the mail to the owner. */
export async function writeAnswer({ port }: Context, thread: OpenThread): Promise<Reply | null> {
  const text = await writeReply(port("languageModel"), thread.mails, "delegate");
  // Some models add a reason.
  return /^\W*HOLD\b/.test(text) ? null : { ...replyTo(thread, text), isAutomatic: true };
}
