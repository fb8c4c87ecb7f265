/*
 * Reads the treasury pools and their ledgers from Supabase under the "finance" right. One query
 * builder serves both ways of reading a ledger: a page for the screen takes a range by offset, and
 * the export walks back in time until a reply comes up short. The entry type is derived from that
 * builder, so it follows the select list.
 */
import { consoleQuery, readWithRight } from "@/core/admin/consoleQuery";
import { supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { ROWS_PER_REPLY } from "@/core/backend/rows";

/**
 * Sets the range of a page and also the sheet's test for a further page, so both have to use this
 * one value.
 */
export const TREASURY_LEDGER_PAGE_SIZE = 50;

export interface Pool {
  number: string;
  userId: string;
  balance: number;
}

export const poolsQuery = consoleQuery("finance", ["pools"], async (): Promise<Pool[]> => {
  const pools = await unwrap(
    supabase
      .from("treasury_pools")
      .select("user_id, zumi_number, account:users(quon_wallets(quon_balance))")
      .order("zumi_number"),
  );
  // A pool whose account has no wallet row is listed with a balance of 0 instead of dropping out.
  return pools.map(({ user_id, zumi_number, account }) => ({
    number: zumi_number,
    userId: user_id,
    balance: account.quon_wallets?.quon_balance ?? 0,
  }));
});

/**
 * Newest first. The export relies on this order, because it takes the last entry of a reply as the
 * oldest one read so far.
 */
const ledgerOf = (pool: Pool) =>
  supabase
    .from("quon_wallet_ledger")
    .select("id, created_at, direction, amount, balance_after, type, note, ref_table, ref_id")
    .eq("user_id", pool.userId)
    .order("created_at", { ascending: false });

export type LedgerEntry = NonNullable<Awaited<ReturnType<typeof ledgerOf>>["data"]>[number];

export function ledgerPageQuery(pool: Pool, page: number) {
  // The range includes both of its ends, so page 2 covers rows 100 to 149.
  const first = page * TREASURY_LEDGER_PAGE_SIZE;
  return consoleQuery("finance", ["pool_ledger", pool.userId, page], () =>
    unwrap(ledgerOf(pool).range(first, first + TREASURY_LEDGER_PAGE_SIZE - 1)),
  );
}

/** Paged by time, which no two entries of a pool share, so that a payment meanwhile repeats no row. */
async function readLedger(pool: Pool) {
  const entries: LedgerEntry[] = [];
  for (;;) {
    // The first round has no entry to start from, and "infinity" is a timestamp that Postgres
    // sorts after every ordinary one. Later rounds ask for what is strictly older than the last
    // entry held.
    const page = await unwrap(
      ledgerOf(pool)
        .lt("created_at", entries.at(-1)?.created_at ?? "infinity")
        .limit(ROWS_PER_REPLY),
    );
    entries.push(...page);
    // A reply below the limit is the last one. If the ledger ends exactly on a full reply, one
    // further read comes back empty and ends the loop.
    if (page.length < ROWS_PER_REPLY) return entries;
  }
}

export const readLedgerForExport = (pool: Pool) => readWithRight("finance", () => readLedger(pool));
