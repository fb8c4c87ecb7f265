import type { Sql, TransactionSql } from "postgres";
import type { Claims } from "../tokens.ts";

/** The first statement of a caller's transaction. Its settings end with that transaction. */
export const becomeCaller = (
  sql: Sql | TransactionSql,
  claims: Claims,
  { readOnly = false, headers = {} } = {},
) => sql`
  select set_config('role', ${claims.role}, true),
         set_config('request.jwt.claims', ${JSON.stringify(claims)}, true),
         set_config('request.headers', ${JSON.stringify(headers)}, true),
         set_config('transaction_read_only', ${String(readOnly)}, true)`;

/** Runs one transaction under the caller's role and claims, so that PostgreSQL alone decides on access. */
export async function asCaller<T>(sql: Sql, claims: Claims, work: (tx: TransactionSql) => Promise<T>) {
  const { result } = await sql.begin(async (tx) => {
    await becomeCaller(tx, claims);
    return { result: await work(tx) };
  });
  return result;
}
