import { z } from "zod";
import { operatorFunction } from "./operatorFunction.ts";

const HOURS_OF_A_YEAR = 24 * 365;

export const ledgerReconcile = operatorFunction({
  name: "ledger-reconcile",
  module: "finance",
  input: z.object({
    period_hours: z.int().min(1).max(HOURS_OF_A_YEAR).default(24),
    sample_size: z.int().min(1).max(10_000).default(100),
    triggered_by: z.string().max(50).default("manual"),
    dry_run: z.boolean(),
  }),
  async handle({ sql, input }) {
    const [{ run }] = await sql<[{ run: object }]>`
      select to_jsonb(run) - 'id' as run from private.reconcile_ledger(
        ${input.period_hours}, ${input.sample_size}, ${input.triggered_by}, ${input.dry_run}) run`;
    return run;
  },
});

export const ledgerBackfillScan = operatorFunction({
  name: "ledger-backfill-scan",
  module: "finance",
  input: z.object({ mode: z.literal("scan") }),
  async handle({ sql }) {
    const [scan] = await sql<[object]>`select private.scan_missing_ledger_rows() as total_missing`;
    return scan;
  },
});
