import type { Sql, TransactionSql } from "postgres";
import type { Claims } from "../tokens.ts";

/** Runs one transaction under the caller's role and claims, so that PostgreSQL alone decides on access. */
export async function asCaller<T>(sql: Sql, claims: Claims, work: (tx: TransactionSql) => Promise<T>) {
  const { result } = await sql.begin(async (tx) => {
    await tx`
      select set_config('role', ${claims.role}, true),
             set_config('request.jwt.claims', ${JSON.stringify(claims)}, true)`;
    return { result: await work(tx) };
  });
  return result;
}
