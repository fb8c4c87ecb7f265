import { digest } from "../_shared/digest.ts";
import type { Context } from "../_shared/serverFunction.ts";
import { type DelegateRules, mayAnswer } from "./delegateRules.ts";
import { writeReply } from "./prompts.ts";
import { type OpenThread, replyTo } from "./replyTo.ts";

/** Senders can be made up, so the limit for each would not be enough. */
const DAILY_ANSWERS = 50;

/** Answers a thread's newest mail in the owner's name, if their rules allow it. */
export async function runDelegate({ sql, port }: Context, thread: OpenThread) {
  const userId = thread.mailbox.user_id;
  const [rules] = await sql<DelegateRules[]>`
    select enabled_at, forbidden_keywords, blacklist_contacts,
      (greatest(usd_balance - frozen_usd, 0) * wallet_threshold_pct / 100)::float8 as cap_usd,
      array(select account_email from user_external_accounts where user_id = ${userId} and account_email is not null)
        as own_addresses
    from user_email_delegate_rules left join user_wallets using (user_id)
    where user_id = ${userId} and enabled`;
  if (!rules || !mayAnswer(thread.mails, rules)) return;

  const envelope = replyTo(thread, "");
  const limits = {
    [`delegate:${userId}`]: DAILY_ANSWERS,
    [`delegate:${userId}:${await digest(envelope.to)}`]: 1,
  };
  const [{ within }] = await sql<[{ within: boolean }]>`
    select private.count_within(${sql.json(limits)}, '1 day', 1) as within`;
  if (!within) return;

  const text = await writeReply(port("languageModel"), thread.mails, "delegate");
  await port("gmail").sendReply({ ...replyTo(thread, text), isAutomatic: true });
}
