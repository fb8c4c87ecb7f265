/*
 * Draws ledger rows as a list of buttons, each with a direction mark, a label, a time and a signed
 * amount. The list keeps no state: a press hands the whole row to `onSelect`, and the parent
 * decides what to open. `directionColor` and `DirectionMark` test the direction alike, so the
 * amount and its arrow agree in colour.
 */
import { clsx } from "clsx";
import { Sparkles, Wallet } from "lucide-react";
import { useFormatDate } from "@/core/format/useFormatDate";
import { useText } from "@/core/language/useText";
import { ListRow } from "@/ui/content/ListRow";
import { LEDGER_KIND_LABELS } from "../../../supabase/functions/_shared/catalogues/ledgerKinds";
import { DirectionMark, directionColor } from "./DirectionMark";
import { signedAmount, type WalletLedgerRow } from "./ledgerRow";
import { textRule } from "./texts";

interface LedgerListProps {
  /**
   * Drawn in the order given; sorting and paging are up to the caller.
   */
  rows: WalletLedgerRow[];
  onSelect: (row: WalletLedgerRow) => void;
  /** Leaves out the intent codes. */
  compact?: boolean;
}

export function LedgerList({ rows, onSelect, compact }: LedgerListProps) {
  const t = useText(textRule);
  const formatDate = useFormatDate(textRule);
  return (
    <ul className="divide-y">
      {rows.map((row) => {
        // A kind missing from the catalogue falls back to its raw code below. The key there joins
        // wallet and ledger id, so that equal ids from two wallets stay apart in a unified
        // history.
        const label = LEDGER_KIND_LABELS[row.change_kind];
        return (
          <li key={`${row.wallet}:${row.ledger_id}`}>
            <ListRow
              onClick={() => onSelect(row)}
              leading={<EntryMark row={row} />}
              title={
                <>
                  {label ? t(label) : row.change_kind}
                  {!compact && row.intent_code && (
                    <span className="ml-2 font-normal text-subtle text-xs">{row.intent_code}</span>
                  )}
                </>
              }
              description={formatDate(row.created_at, "monthDayTime")}
              value={
                <span className={clsx("font-semibold text-body", directionColor(row.direction))}>
                  {signedAmount(row)}
                </span>
              }
            />
          </li>
        );
      })}
    </ul>
  );
}

/** The direction, with the wallet as a badge on its corner. */
function EntryMark({ row }: { row: WalletLedgerRow }) {
  // Hidden from screen readers, which still get the label and the signed amount from the row. Only
  // "ai" gets the sparkles; other values get the wallet badge.
  return (
    <span aria-hidden className="relative">
      <DirectionMark direction={row.direction} />
      <span className="absolute -right-1 -bottom-1 rounded-full border bg-surface p-0.75 *:size-2.5">
        {row.wallet === "ai" ? <Sparkles className="text-accent" /> : <Wallet className="text-info" />}
      </span>
    </span>
  );
}
