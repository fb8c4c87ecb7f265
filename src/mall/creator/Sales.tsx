/*
 * Shows the creator's order count and earnings above a paged list of sales. The two come from
 * different reads: `totals` arrive with the shop, while the rows are fetched here in pages, newest
 * first. The totals therefore don't grow as more pages are loaded. A row with a recipient links to
 * a new chat with them; other rows aren't links.
 */
import { useInfiniteQuery } from "@tanstack/react-query";
import { ReceiptText } from "lucide-react";
import { EmptyPast } from "@/core/auth/HiddenPast";
import { formatDate } from "@/core/format/dates";
import { formatQuon } from "@/core/format/quon";
import { useText } from "@/core/language/useText";
import { Card } from "@/ui/content/Card";
import { ListGroup, ListRow } from "@/ui/content/ListRow";
import { PagedList } from "@/ui/frame/PagedList";
import { QuonFigure } from "@/wallet/balance/QuonFigure";
import { type CreatorShop, salesQuery } from "./api";
import { salesTexts as texts } from "./texts";

/**
 * Stands in when `totals` is undefined, so the figures read zero and the cards keep their place.
 */
const NOTHING_SOLD = { orders: 0, gross: 0, net: 0 };

/**
 * Both props are optional because the page spreads its query data, which can be undefined. Without
 * a title, a row uses its date as the title and leaves it out of the description, so it isn't
 * shown twice.
 */
export function Sales({ shop, totals = NOTHING_SOLD }: Partial<Pick<CreatorShop, "shop" | "totals">>) {
  const t = useText();
  // Without a shop the query resolves to an empty page and asks the backend for nothing, which
  // leads to the empty state.
  const sales = useInfiniteQuery(salesQuery(shop?.user_id));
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
      <PagedList query={sales} empty={<EmptyPast icon={ReceiptText} title={t(texts.none)} />}>
        {(rows) => (
          <ListGroup>
            {rows.map(({ id, title, created_at, total_quon, recipient }) => (
              <ListRow
                key={id}
                className="text-sm tabular-nums"
                to={recipient ? `/home/messages/chat/new?to=${recipient}` : undefined}
                title={title ?? formatDate(created_at, "dateTime")}
                description={
                  <>
                    {title && formatDate(created_at, "dateTime")}
                    {recipient && <span className="block">{t(texts.deliverTo(recipient))}</span>}
                  </>
                }
                value={<span className="font-semibold text-fg">{total_quon} Quon</span>}
              />
            ))}
          </ListGroup>
        )}
      </PagedList>
    </>
  );
}
