/*
 * Lets finance staff start a reconciliation or a scan for missing rows, then shows the latest run,
 * the run history and the findings. The buttons go through two console actions that share one busy
 * flag, while the figures come from the runs query. The latest card, the history list and the CSV
 * export all read that same query result, so they agree with each other and reach back no further
 * than it does.
 */
import { useQuery } from "@tanstack/react-query";
import {
  CircleAlert,
  CircleCheck,
  Download,
  FlaskConical,
  Play,
  ScanSearch,
  TriangleAlert,
} from "lucide-react";
import { downloadFile } from "@/platform/download";
import { Button } from "@/ui/actions/Button";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Section } from "@/ui/frame/Section";
import { toCsv } from "../../../supabase/functions/_shared/catalogues/csv";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { RecordCard, StatTile } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { type Run, reconcile, runsQuery, scanForMissingRows } from "./api";
import { Findings } from "./Findings";
import { texts } from "./texts";

/** The export's headings, with the column under each. */
const CSV_COLUMNS = {
  run_at: "run_at",
  status: "status",
  triggered_by: "triggered_by",
  exp_cred_usd: "expected_credits_usd",
  act_cred_usd: "actual_credits_usd",
  exp_deb_usd: "expected_debits_usd",
  act_deb_usd: "actual_debits_usd",
  disc_usd: "discrepancy_usd",
  disc_quon: "discrepancy_quon",
  mismatches: "wallet_mismatch_count",
} as const;

/**
 * Headings and cells both come from CSV_COLUMNS, keys for the first line and values for the rest,
 * so they stay in the same order and a new column needs one new entry. For example, the cell under
 * exp_cred_usd is run.expected_credits_usd. No runs gives a file with headings only.
 */
function exportRuns(runs: Run[]) {
  const lines = runs.map((run) => Object.values(CSV_COLUMNS).map((column) => run[column]));
  // The time in milliseconds goes into the name, so repeated exports get different file names.
  downloadFile(toCsv([Object.keys(CSV_COLUMNS), ...lines]), `reconciliation-${Date.now()}.csv`);
}

export default function ReconciliationPanel() {
  const t = useConsoleText();
  const date = useConsoleDate();
  const runs = useQuery(runsQuery);
  // The argument of mutate is the dry_run flag: the first button passes true, the play button
  // false. Swapping them would turn the trial button into a logged run.
  const run = useConsoleAction({
    run: reconcile,
    // The notice is built from the reply to this call, not from the runs query, so it doesn't
    // depend on the history having been fetched again.
    done: (reply) => texts.reconciled(reply.status, reply.discrepancy_usd),
  });
  const scan = useConsoleAction({
    run: scanForMissingRows,
    done: (reply) => texts.scanned(reply.total_missing),
  });
  // Either action blocks all three start buttons, so a scan can't be started from here during a
  // reconciliation, nor the other way round. The CSV button ignores this flag, since it only needs
  // loaded runs.
  const busy = run.isPending || scan.isPending;
  // Relies on runsQuery sorting newest first. It is undefined while loading or when there are no
  // runs, and the summary card is then left out.
  const latest = runs.data?.[0];

  // In the tiles and rows, the dollar sign before a brace or a placeholder is literal text, so a
  // discrepancy_usd of 5 reads $5. The Quon figures carry no sign.
  return (
    <>
      <div className="@2xl:flex grid grid-cols-2 gap-2">
        <Button
          size="sm"
          variant="secondary"
          icon={FlaskConical}
          loading={busy}
          onClick={() => run.mutate(true)}
        >
          {t(texts.dryRun)}
        </Button>
        <Button size="sm" icon={Play} disabled={busy} onClick={() => run.mutate(false)}>
          {t(texts.runAndLog)}
        </Button>
        <Button size="sm" variant="secondary" icon={ScanSearch} disabled={busy} onClick={() => scan.mutate()}>
          {t(texts.scan)}
        </Button>
        <Button
          size="sm"
          variant="secondary"
          icon={Download}
          disabled={!runs.data}
          onClick={() => exportRuns(runs.data ?? [])}
        >
          CSV
        </Button>
      </div>
      {latest && (
        <RecordCard
          title={t(texts.latest)}
          description={`${date(latest.run_at, "timestamp")} · ${latest.triggered_by}`}
          aside={<RunStatus status={latest.status} />}
        >
          <div className="grid @2xl:grid-cols-4 grid-cols-2 gap-2">
            <StatTile label={t(texts.usdDiff)}>${latest.discrepancy_usd}</StatTile>
            <StatTile label={t(texts.quonDiff)}>{latest.discrepancy_quon}</StatTile>
            <StatTile label={t(texts.sample)}>{latest.wallet_sample_size}</StatTile>
            <StatTile label={t(texts.mismatchCount)}>{latest.wallet_mismatch_count}</StatTile>
          </div>
        </RecordCard>
      )}
      <Section
        title={t(texts.runs)}
        action={runs.data && <Badge variant="secondary">{runs.data.length}</Badge>}
      >
        <QueryList query={runs} empty={texts.noRuns}>
          {(each) => (
            <ListRow
              key={each.id}
              title={date(each.run_at, "timestamp")}
              description={`USD $${each.discrepancy_usd} · Quon ${each.discrepancy_quon} · ${each.wallet_mismatch_count} mismatches`}
              value={<RunStatus status={each.status} />}
            />
          )}
        </QueryList>
      </Section>
      <Findings />
    </>
  );
}

/**
 * Takes any string, since the status comes from stored data. Only the exact values "ok" and
 * "alert" have their own look.
 */
function RunStatus({ status }: { status: string }) {
  if (status === "ok")
    return (
      <Badge variant="success" icon={CircleCheck}>
        {status}
      </Badge>
    );
  if (status === "alert")
    return (
      <Badge variant="danger" icon={CircleAlert}>
        {status}
      </Badge>
    );
  // Every other status lands here as a warning with its raw text, so a new or unexpected value
  // still shows up instead of leaving a blank.
  return (
    <Badge variant="warning" icon={TriangleAlert}>
      {status}
    </Badge>
  );
}
