import type { Sql } from "postgres";
import { Refusal } from "./Refusal.ts";

export type RateLimit = { calls: number; seconds: number };

/** Counts one call under the key and tells whether it is still within the limit. */
export async function withinRateLimit(sql: Sql, key: string, { calls, seconds }: RateLimit) {
  const [row] = await sql<{ allowed: boolean }[]>`
    select private.count_call(${key}, make_interval(secs => ${seconds})) <= ${calls} as allowed`;
  return row?.allowed === true;
}

export async function enforceRateLimit(sql: Sql, key: string, limit: RateLimit) {
  if (!(await withinRateLimit(sql, key, limit))) {
    throw new Refusal("RATE_LIMITED", "Too many requests. Please try again later.");
  }
}
