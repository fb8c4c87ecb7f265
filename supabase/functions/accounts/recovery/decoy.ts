import { digest } from "../../_shared/digest.ts";
import type { Context } from "../../_shared/serverFunction.ts";
import type { Account } from "../findAccount.ts";
import { type Facts, factsOf } from "./facts.ts";

const DAY_MS = 24 * 3_600_000;

const USER_AGENTS = [
  "(iPhone; CPU iPhone OS 18_0 like Mac OS X) Version/18.0 Mobile/15E148 Safari/604.1",
  "(Linux; Android 15; Pixel 9) Chrome/130.0 Mobile Safari/537.36",
  "(Windows NT 10.0; Win64; x64) Chrome/130.0 Safari/537.36",
  "(Macintosh; Intel Mac OS X 10_15_7) Version/18.0 Safari/605.1.15",
  "(iPhone; CPU iPhone OS 18_0 like Mac OS X) AppleWebKit/605.1.15 Mobile/15E148",
  "(Linux; Android 15; Pixel 9; wv) Chrome/130.0 Mobile Safari/537.36",
];

/** The account's questions with made-up answers. Without an account, those of someone who has just signed up. */
export function madeUpLike(account: Facts | null, hash: string): Facts {
  const bytes = hash.match(/../g)?.map((pair) => Number.parseInt(pair, 16)) ?? [];
  const [phone = 0, amount = 0, partner = 0, joined = 0, device = 0, password = 0] = bytes;
  const signedUpAt = new Date(Date.now() - (2 + joined) * DAY_MS);
  return {
    language: null,
    secretPhone: account?.secretPhone ? `+614${1_000_000 + phone * 31_337}` : null,
    lastTransferAmount: account?.lastTransferAmount ? String(1 + amount) : null,
    lastChatPartner: account?.lastChatPartner ? [`2${1_000_000_000 + partner * 31_337}`] : null,
    hasReferrer: account?.hasReferrer ?? false,
    signedUpAt,
    lastSignInAt: new Date(signedUpAt.getTime() + (joined / 2) * DAY_MS),
    lastUserAgent: USER_AGENTS[device % USER_AGENTS.length] ?? null,
    isOneTap: account?.isOneTap ?? false,
    chosePassword: password % 2 === 1,
    boundInApp: account?.boundInApp ?? false,
    chatCount: partner % 2,
    topUpCount: 0,
  };
}

/**
 * For an e-mail address that gives no quiz, or the refusal would tell whether it has an account. An address keeps its
 * quiz, which follows from a secret. What is asked follows some other account: were it drawn by lot, the usual questions
 * would tell an account, and which address belongs to a number.
 */
export async function decoyFacts(context: Context, address: string): Promise<Facts> {
  const hash = await digest(`${context.settings.JOB_SECRET ?? ""}:${address}`);
  // Not the newest, or each one that signs up would change somebody's quiz.
  const [model] = await context.sql<Account[]>`
    select id, email from auth.users
    where id >= ${hash.slice(0, 32)}::uuid and created_at < now() - interval '1 day'
    order by id limit 1`;
  return madeUpLike(model ? await factsOf(context, model, address) : null, hash);
}
