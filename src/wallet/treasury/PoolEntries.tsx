/*
 * Lists one page of a pool's ledger, with buttons to turn it. The component keeps no state: the
 * parent holds the page index, passes in the rows that belong to it, and gets the wanted index
 * back through `onTurn`. An entry's direction decides its mark, its color and its sign. Without
 * entries an empty state takes the place of the list, under the same heading.
 */
import { clsx } from "clsx";
import { ReceiptText } from "lucide-react";
import { formatDate } from "@/core/format/dates";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Button } from "@/ui/actions/Button";
import { CardTitle } from "@/ui/content/Card";
import { ListGroup } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { DirectionMark, directionColor } from "../history/DirectionMark";
import type { PublicPoolLedgerRow } from "./api";
import { textRule, texts } from "./texts";

interface PoolEntriesProps {
  /**
   * Each needs an `entry_id`, which serves as its key in the list. The parent leaves out rows that
   * have none.
   */
  entries: PublicPoolLedgerRow[];
  /**
   * Counted from 0, though the heading shows it from 1.
   */
  pageIndex: number;
  /**
   * At least 1, so that the heading of an empty pool reads page 1 of 1.
   */
  pageCount: number;
  /**
   * Gets the index to go to, not a step. The disabled buttons keep it between 0 and `pageCount -
   * 1`.
   */
  onTurn: (pageIndex: number) => void;
}

/**
 * With 3 pages and index 2 the heading shows page 3, and Next is disabled because 2 + 1 reaches 3.
 * With a single page both buttons are left out.
 */
export function PoolEntries({ entries, pageIndex, pageCount, onTurn }: PoolEntriesProps) {
  const t = useText(textRule);
  return (
    <ListGroup>
      <div className="flex items-baseline justify-between gap-3 p-4">
        <CardTitle>{t(texts.entries)}</CardTitle>
        <p className="text-muted text-sm tabular-nums">{t(texts.page(pageIndex + 1, pageCount))}</p>
      </div>
      {entries.length === 0 ? (
        <EmptyState icon={ReceiptText} title={t(texts.noEntries)} />
      ) : (
        <ul className="divide-y">
          {entries.map((entry) => (
            <li key={entry.entry_id} className="flex items-center gap-3 px-4 py-3">
              <DirectionMark direction={entry.direction} />
              <div className="wrap-anywhere min-w-0 flex-1">
                <div className="flex items-baseline justify-between gap-3">
                  <p className="font-medium">{entry.type}</p>
                  <p className={clsx("shrink-0 font-mono font-semibold", directionColor(entry.direction))}>
                    {entry.direction === "in" ? "+" : "-"}
                    {formatQuon(entry.amount, "price")}
                  </p>
                </div>
                <p className="text-muted text-sm">
                  {formatDate(entry.created_at, "dateTime")}
                  {entry.note && ` · ${entry.note}`}
                </p>
                <p className="text-subtle text-xs tabular-nums">
                  {t(texts.balanceAfter)}: {formatQuon(entry.balance_after, "price")}
                </p>
              </div>
            </li>
          ))}
        </ul>
      )}
      {pageCount > 1 && (
        <div className="flex justify-between p-4">
          <Button variant="outline" disabled={pageIndex === 0} onClick={() => onTurn(pageIndex - 1)}>
            {t(texts.previous)}
          </Button>
          <Button
            variant="outline"
            disabled={pageIndex + 1 >= pageCount}
            onClick={() => onTurn(pageIndex + 1)}
          >
            {t(texts.next)}
          </Button>
        </div>
      )}
    </ListGroup>
  );
}
