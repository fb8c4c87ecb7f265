/*
 * Shows two lists side by side, wallet mismatches and missing ledger rows, each with a count
 * beside its heading. The two queries are independent, so one list can fill while the other is
 * still loading or has failed. Each query feeds both its list and its count, which keeps the two
 * in step.
 */
import { useQuery } from "@tanstack/react-query";
import { Badge } from "@/ui/content/Badge";
import { ListRow } from "@/ui/content/ListRow";
import { Section } from "@/ui/frame/Section";
import { shortId } from "../panelKit/display/figures";
import { CardGrid, Mono } from "../panelKit/display/layout";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleText } from "../panelKit/useConsoleText";
import { mismatchesQuery, missingRowsQuery } from "./api";
import { texts } from "./texts";

/**
 * Undefined rows, as before the first load, give no badge at all, while an empty array is truthy
 * and gives a plain 0. One row or more turns the badge red.
 */
const countOf = (rows: unknown[] | undefined) =>
  rows && <Badge variant={rows.length > 0 ? "destructive" : "secondary"}>{rows.length}</Badge>;

/** The wallets and the ledger rows that the runs and scans have found at fault. */
export function Findings() {
  const t = useConsoleText();
  const mismatches = useQuery(mismatchesQuery);
  // This query stops at 50 rows, so its badge can't go above 50; the mismatches come through
  // readAllRows instead. In the list, direction "in" gives a plus sign and anything else a minus.
  const missing = useQuery(missingRowsQuery);
  return (
    <CardGrid>
      <Section title={t(texts.mismatches)} action={countOf(mismatches.data)}>
        <QueryList query={mismatches} empty={texts.allClean}>
          {(row) => (
            <ListRow
              key={row.id}
              title={
                <>
                  <Mono>{shortId(row.user_id)}…</Mono> <Badge variant="outline">{row.currency}</Badge>
                </>
              }
              description={`${t(texts.wallet)} ${row.wallet_balance} · ${t(texts.ledger)} ${row.ledger_balance}`}
              value={<b className="text-danger">Δ {row.discrepancy}</b>}
            />
          )}
        </QueryList>
      </Section>
      <Section title={t(texts.missing)} action={countOf(missing.data)}>
        <QueryList query={missing} empty={texts.notScanned}>
          {(row) => (
            <ListRow
              key={row.id}
              title={`${row.direction === "in" ? "+" : "-"}${row.amount} ${row.currency}`}
              description={`${row.source_table} · ${shortId(row.source_id, 12)}…`}
              value={t(row.dry_run ? texts.onlyFound : texts.applied)}
            />
          )}
        </QueryList>
      </Section>
    </CardGrid>
  );
}
