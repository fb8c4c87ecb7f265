import type { ISql } from "postgres";
import { Refusal } from "./Refusal.ts";

/** Who calls, and from where: null without a gateway, as on this computer. */
export type CallSource = { userId: string | undefined; address: string | null };

type Frequency = { calls: number; seconds: number };

/**
 * What one person may do. The users of a network share 20 times as much, and so do its visitors, who cannot be told
 * apart, unless `visitors` names their share.
 */
export type RateLimit = Frequency & { visitors?: number };

const tooManyRequests = () => new Refusal("RATE_LIMITED", "Too many requests. Please try again later.");

const limitsOf = (sql: ISql, name: string, { userId, address }: CallSource, { calls, visitors }: RateLimit) =>
  sql`private.caller_limits(${name}, ${userId ?? null}, ${address}, ${calls}, ${visitors ?? null})`;

/** Counts a call as its caller's, unless it is one too many. */
export async function withinCallerLimit(sql: ISql, name: string, caller: CallSource, limit: RateLimit) {
  const [{ within }] = await sql<[{ within: boolean }]>`
    select private.count_within(
      ${limitsOf(sql, name, caller, limit)}, make_interval(secs => ${limit.seconds}), 1
    ) as within`;
  return within;
}

export async function enforceCallerLimit(sql: ISql, name: string, caller: CallSource, limit: RateLimit) {
  if (!(await withinCallerLimit(sql, name, caller, limit))) throw tooManyRequests();
}

/** For a call that came to nothing. */
export async function uncountCaller(sql: ISql, name: string, caller: CallSource, limit: RateLimit) {
  await sql`select private.uncount(${limitsOf(sql, name, caller, limit)}, 1)`;
}

/** Counts a call at what it is aimed at, such as an account or a recipient, whoever makes it. */
export async function withinLimitAt(
  sql: ISql,
  name: string,
  target: string,
  { calls, seconds }: Frequency,
): Promise<boolean> {
  const [{ within }] = await sql<[{ within: boolean }]>`
    select private.count_call(${`${name}:at:${target}`}, make_interval(secs => ${seconds})) <= ${calls} as within`;
  return within;
}

export async function enforceLimitAt(sql: ISql, name: string, target: string, limit: Frequency) {
  if (!(await withinLimitAt(sql, name, target, limit))) throw tooManyRequests();
}
