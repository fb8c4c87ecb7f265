/*
 * Reads the reconciliation tables for the finance console and calls the two backend functions that
 * reconcile and scan.
 */
import * as z from "zod/mini";
import { consoleQuery } from "@/core/admin/consoleQuery";
import { callApi } from "@/core/backend/callApi";
import { type Row, supabase } from "@/core/backend/client";
import { unwrap } from "@/core/backend/outcome";
import { readAllRows } from "@/core/backend/rows";

export type Run = Row<"ledger_reconciliation_log">;

/**
 * The newest 30 runs only. The panel takes the first row as the latest run, so the descending
 * order matters beyond display.
 */
export const runsQuery = consoleQuery("finance", ["reconciliation_runs"], () =>
  unwrap(supabase.from("ledger_reconciliation_log").select().order("run_at", { ascending: false }).limit(30)),
);

/**
 * Only mismatches not yet resolved, oldest first. Ordering by id as well settles the order of rows
 * with the same detected_at.
 */
export const mismatchesQuery = consoleQuery("finance", ["wallet_mismatches"], () =>
  readAllRows(() =>
    supabase
      .from("wallet_balance_mismatches")
      .select()
      .is("resolved_at", null)
      .order("detected_at")
      .order("id"),
  ),
);

export const missingRowsQuery = consoleQuery("finance", ["missing_ledger_rows"], () =>
  unwrap(supabase.from("ledger_backfill_log").select().order("run_at", { ascending: false }).limit(50)),
);

/**
 * Asks for the past 24 hours and a sample of 100, whatever the flag; a dry run differs only in
 * dry_run.
 */
export function reconcile(dry_run: boolean) {
  const schema = z.object({ status: z.string(), discrepancy_usd: z.number() });
  return unwrap(
    callApi(
      "ledger-reconcile",
      { period_hours: 24, sample_size: 100, triggered_by: "manual", dry_run },
      { schema },
    ),
  );
}

export const scanForMissingRows = () =>
  unwrap(
    callApi("ledger-backfill-scan", { mode: "scan" }, { schema: z.object({ total_missing: z.number() }) }),
  );
