/*
 * Shows a pool's balance, its totals in and out and its number of entries as four cards. The
 * figures stand on a ledger row beside the entry itself, so one row is enough to fill them.
 */
import { clsx } from "clsx";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import type { PublicPoolLedgerRow } from "./api";
import { textRule, texts } from "./texts";

/**
 * The sign comes from the caller, not from the number. A total of 0 gets none, so no "+0" or "-0"
 * appears.
 */
const signed = (sign: "+" | "-", total: number) => (total === 0 ? "" : sign) + formatQuon(total, "total");

export function PoolFigures({ pool }: { pool: PublicPoolLedgerRow }) {
  const t = useText(textRule);
  // The English label is also the card's key, so no two figures may share one.
  const figures = [
    { label: texts.balance, value: formatQuon(pool.pool_balance_quon, "total"), unit: "Quon" },
    { label: texts.totalIn, value: signed("+", pool.pool_total_in), color: "text-success" },
    { label: texts.totalOut, value: signed("-", pool.pool_total_out), color: "text-danger" },
    { label: texts.entryCount, value: pool.pool_entry_count.toLocaleString() },
  ];
  return (
    <dl className="grid grid-cols-2 gap-3 md:grid-cols-4">
      {figures.map(({ label, value, unit, color }) => (
        <Card key={label.en}>
          <dt className="text-muted text-sm">{t(label)}</dt>
          <dd className={clsx("wrap-anywhere mt-1 text-headline tabular-nums", color)}>{value}</dd>
          {unit && <dd className="text-subtle text-xs">{unit}</dd>}
        </Card>
      ))}
    </dl>
  );
}
