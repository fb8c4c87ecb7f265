import type { TransactionSql } from "postgres";
import { inRolledBackTransaction, signedInAs } from "../../../local-backend/testing/backend.ts";

/** Runs the work under a changed season that no other test ever sees. */
export const withSeason = (changes: object, work: (tx: TransactionSql) => Promise<unknown>) =>
  inRolledBackTransaction(async (tx) => {
    await tx`update arena_config set ${tx({ season_name: "Changed", ...changes })} where is_active`;
    await work(tx);
  });

/** The rest of the transaction runs under the user's row rules. */
export async function become(tx: TransactionSql, user: { id: string }) {
  await tx`reset role`;
  await tx`select ${signedInAs(tx, user.id)}, set_config('role', 'authenticated', true)`;
}
