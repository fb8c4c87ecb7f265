import { clsx } from "clsx";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/Card";
import type { PublicPoolLedgerRow } from "./api";
import { texts } from "./texts";

const grouped = (amount: number) => amount.toLocaleString(undefined, { maximumFractionDigits: 2 });

const signed = (sign: "+" | "-", total: number) => (total === 0 ? "" : sign) + grouped(total);

export function PoolFigures({ pool }: { pool: PublicPoolLedgerRow }) {
  const t = useText("anyZh");
  const figures = [
    { label: texts.balance, value: grouped(pool.pool_balance_quon), unit: "Quon" },
    { label: texts.totalIn, value: signed("+", pool.pool_total_in), color: "text-success" },
    { label: texts.totalOut, value: signed("-", pool.pool_total_out), color: "text-danger" },
    { label: texts.entryCount, value: grouped(pool.pool_entry_count) },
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
