import { ReceiptText } from "lucide-react";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { formatDate } from "@/core/format/dates";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { QuonFigure } from "@/wallet/balance/QuonFigure";
import type { CreatorShop } from "./api";
import { salesTexts as texts } from "./texts";

const NOTHING_SOLD = { orders: 0, gross: 0, net: 0 };

/** The totals are of all sales, and the list has the latest. */
export function Sales({ sales = [], totals = NOTHING_SOLD }: Partial<Pick<CreatorShop, "sales" | "totals">>) {
  const t = useText();
  return (
    <>
      <div className="grid grid-cols-[2fr_3fr] gap-3">
        <Card role="group" aria-label={t(texts.orders)}>
          <p className="text-muted text-sm">{t(texts.orders)}</p>
          <p className="text-headline tabular-nums">{totals.orders.toLocaleString()}</p>
        </Card>
        <Card role="group" aria-label={t(texts.net)} variant="accent">
          <p className="text-muted text-sm">{t(texts.net)}</p>
          <QuonFigure figure={formatQuon(totals.net, "total")} className="text-accent text-headline" />
          <p className="text-muted text-xs tabular-nums">
            {t(texts.gross(formatQuon(totals.gross, "price")))}
          </p>
        </Card>
      </div>
      {sales.length === 0 ? (
        <EmptyPast icon={ReceiptText} title={t(texts.none)} />
      ) : (
        <ListGroup>
          {sales.map(({ id, title, created_at, total_quon }) => (
            <ListRow
              key={id}
              className="text-sm tabular-nums"
              title={title ?? formatDate(created_at, "dateTime")}
              description={title && formatDate(created_at, "dateTime")}
              value={<span className="font-semibold text-fg">{total_quon} Quon</span>}
            />
          ))}
        </ListGroup>
      )}
    </>
  );
}
