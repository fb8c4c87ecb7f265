import type { ISql, Sql } from "postgres";
import { Refusal } from "./Refusal.ts";

export type RateLimit = { calls: number; seconds: number };

/** The address of a request that passed no gateway: this computer, calling its local host. */
export const NO_GATEWAY = "local";

/** How many users may share a network address, as in an office, and each use their whole limit. */
const USERS_PER_ADDRESS = 20;

/** Counts one call under the key and tells whether it is still within the limit. */
export async function withinRateLimit(sql: Sql, key: string, { calls, seconds }: RateLimit) {
  const [row] = await sql<{ allowed: boolean }[]>`
    select private.count_call(${key}, make_interval(secs => ${seconds})) <= ${calls} as allowed`;
  return row?.allowed === true;
}

const tooManyRequests = () => new Refusal("RATE_LIMITED", "Too many requests. Please try again later.");

export async function enforceRateLimit(sql: Sql, key: string, limit: RateLimit) {
  if (!(await withinRateLimit(sql, key, limit))) throw tooManyRequests();
}

/** Accounts are free, so a signed-in caller is counted by network address too. */
export async function enforceCallerLimit(
  sql: ISql,
  name: string,
  { userId, address }: { userId: string | undefined; address: string },
  { calls, seconds }: RateLimit,
) {
  const limits = {
    [`${name}:${userId ?? address}`]: calls,
    ...(userId && address !== NO_GATEWAY && { [`${name}:users:${address}`]: calls * USERS_PER_ADDRESS }),
  };
  const [{ within }] = await sql<[{ within: boolean }]>`
    select private.count_within(${sql.json(limits)}, make_interval(secs => ${seconds}), 1) as within`;
  if (!within) throw tooManyRequests();
}
