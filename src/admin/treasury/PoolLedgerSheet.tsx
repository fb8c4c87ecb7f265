/*
 * Shows one pool's ledger in a bottom sheet, a page at a time, and exports that ledger as CSV. The
 * page number is local state and part of the query, so stepping forward or back reads other rows.
 * The export ignores the page shown and reads the ledger from its newest entry to its oldest. The
 * screen pages by offset, the export by time.
 */
import { useQuery } from "@tanstack/react-query";
import { clsx } from "clsx";
import { ChevronLeft, ChevronRight, Download } from "lucide-react";
import { useState } from "react";
import { serverTime } from "@/core/async/serverClock";
import { formatQuon } from "@/core/format/quon";
import { downloadFile } from "@/platform/download";
import { Button } from "@/ui/actions/Button";
import { IconButton } from "@/ui/actions/IconButton";
import { ListRow } from "@/ui/content/ListRow";
import { BottomSheet } from "@/ui/overlays/BottomSheet";
import { toCsv } from "../../../supabase/functions/_shared/catalogues/csv";
import { useConsoleAction } from "../panelKit/data/useConsoleAction";
import { QueryList } from "../panelKit/display/QueryList";
import { useConsoleDate, useConsoleText } from "../panelKit/useConsoleText";
import { ledgerPageQuery, type Pool, readLedgerForExport, TREASURY_LEDGER_PAGE_SIZE } from "./api";
import { texts } from "./texts";

/**
 * The order here gives both the header row and the cells of each line below it, so the two can't
 * drift apart. Each name has to be a column that the ledger read selects, because the export looks
 * it up on the entry.
 */
const CSV_COLUMNS = [
  "id",
  "created_at",
  "direction",
  "amount",
  "balance_after",
  "type",
  "note",
  "ref_table",
  "ref_id",
] as const;

/**
 * Waits for the whole ledger before building the file, so a read that fails part way leaves no
 * partial download.
 */
async function exportLedger(pool: Pool) {
  const entries = await readLedgerForExport(pool);
  const lines = entries.map((entry) => CSV_COLUMNS.map((column) => entry[column]));
  // The header goes in as the first row. The first ten characters of an ISO time are its date, so
  // pool 00880099001 gives a name of 00880099001_ledger_ followed by year, month and day.
  downloadFile(toCsv([CSV_COLUMNS, ...lines]), `${pool.number}_ledger_${serverTime().slice(0, 10)}.csv`);
}

export function PoolLedgerSheet({ pool, onClose }: { pool: Pool; onClose(): void }) {
  const t = useConsoleText();
  const date = useConsoleDate();
  // Counted from zero, as the offset in the query needs; the label shows page + 1.
  const [page, setPage] = useState(0);
  // No total comes with the rows, so the footer takes a full page of 50 as the sign that more may
  // follow. With 120 entries the third page holds 20 and the next button is disabled. It is also
  // disabled while there is no data, since an undefined length is not 50 either.
  const entries = useQuery(ledgerPageQuery(pool, page));
  const download = useConsoleAction({ run: () => exportLedger(pool) });

  return (
    <BottomSheet
      open
      onOpenChange={onClose}
      title={pool.number}
      footer={
        <div className="flex w-full items-center gap-1">
          <IconButton
            label={t(texts.previous)}
            icon={ChevronLeft}
            disabled={page === 0}
            onClick={() => setPage(page - 1)}
          />
          <span className="text-muted text-sm tabular-nums">{t(texts.page(page + 1))}</span>
          <IconButton
            label={t(texts.next)}
            icon={ChevronRight}
            disabled={entries.data?.length !== TREASURY_LEDGER_PAGE_SIZE}
            onClick={() => setPage(page + 1)}
          />
          <Button
            className="ml-auto"
            size="sm"
            variant="secondary"
            icon={Download}
            loading={download.isPending}
            onClick={() => download.mutate()}
          >
            CSV
          </Button>
        </div>
      }
    >
      {/* Drawn anew by each read: what a newer entry pushes to the next page has not been decided. */}
      <QueryList key={entries.dataUpdatedAt} query={entries} empty={texts.noEntries}>
        {(entry) => (
          <ListRow
            key={entry.id}
            title={entry.type}
            description={
              <>
                {date(entry.created_at, "timestamp")}
                <span className="block">{entry.note}</span>
              </>
            }
            value={
              <>
                <b className={clsx("block", entry.direction === "in" ? "text-success" : "text-danger")}>
                  {entry.direction === "in" ? "+" : "-"}
                  {formatQuon(entry.amount, "price")}
                </b>
                {t(texts.balance)}: {formatQuon(entry.balance_after, "price")}
              </>
            }
          />
        )}
      </QueryList>
    </BottomSheet>
  );
}
