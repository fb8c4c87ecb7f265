import { ReceiptText } from "lucide-react";
import { formatDate } from "@/core/format/dates";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { EmptyState } from "@/ui/frame/EmptyState";
import { QuonFigure } from "@/wallet/balance/QuonFigure";
import { sumOfQuon } from "../shares";
import type { CreatorShop } from "./api";
import { salesTexts as texts } from "./texts";

export function Sales({ sales }: Pick<CreatorShop, "sales">) {
  const t = useText();
  const gross = sumOfQuon(sales.map((sale) => sale.total_quon));
  // Each sale was divided by the rule of its day.
  const net = Math.floor(sumOfQuon(sales.map((sale) => sale.seller_quon ?? 0)) * 100) / 100;
  return (
    <>
      <div className="grid grid-cols-[2fr_3fr] gap-3">
        <Card role="group" aria-label={t(texts.orders)}>
          <p className="text-muted text-sm">{t(texts.orders)}</p>
          <p className="text-headline tabular-nums">{sales.length.toLocaleString()}</p>
        </Card>
        <Card role="group" aria-label={t(texts.net)} variant="accent">
          <p className="text-muted text-sm">{t(texts.net)}</p>
          <QuonFigure figure={formatQuon(net, "total")} className="text-accent text-headline" />
          <p className="text-muted text-xs tabular-nums">{t(texts.gross(formatQuon(gross, "price")))}</p>
        </Card>
      </div>
      {sales.length === 0 ? (
        <EmptyState icon={ReceiptText} title={t(texts.none)} />
      ) : (
        <ListGroup>
          {sales.map(({ id, created_at, total_quon }) => (
            <ListRow
              key={id}
              className="text-sm tabular-nums"
              title={formatDate(created_at, "dateTime")}
              value={<span className="font-semibold text-fg">{total_quon} Quon</span>}
            />
          ))}
        </ListGroup>
      )}
    </>
  );
}
